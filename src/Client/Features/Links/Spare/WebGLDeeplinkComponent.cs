namespace Glyphora.Client.Features.Links.Spare;

/// <summary>Reads the link by which a game in a web page was opened, if there was one.</summary>
/// <param name="action">The link, as the page hands it over.</param>
public sealed class WebGLDeeplinkComponent(string action) : DeeplinkComponent
{
    bool deeplinkParsed;

    public override void CheckForNormalDeeplink()
    {
        if (!deeplinkParsed)
            ParseDeeplink(DeeplinkAction.Of(DeeplinkPlugin.NewId(), DeeplinkSource.Facebook, action));
        deeplinkParsed = true;
    }
}
