namespace Glyphora.Client;

/// <summary>
/// Knows how a streak of words is praised. The server chooses between the present and the earlier way.
/// </summary>
public sealed class GoldenApplesFeedbackController
{
    bool isNew = true;

    public GoldenApplesFeedbackController() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.streak_improvements, Take);

    public static bool IsNewGoldenAppleFeedbackWordEnabled => Stage.One<GoldenApplesFeedbackController>().isNew;

    void Take(JsonDictionary section)
    {
        if (section.Contains("str_imp_s"))
            isNew = section.GetBool("str_imp_s");
    }
}
