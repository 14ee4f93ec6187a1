namespace Glyphora.Client.Board;

public sealed class HintFeatureManager : MonoSingleton<HintFeatureManager>
{
    public void OnInvalidWordSubmitted()
    {
    }
}
