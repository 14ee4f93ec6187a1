namespace Glyphora.Client.Features.Ads;

/// <summary>Creates the rules for ads while the game starts.</summary>
sealed class AdsComponent : AppComponent
{
    public override bool RunInMainThread => true;

    public override void InitializeOnMainThread() => _ = AdsManager.Instance;
}
