/*
 * Connects the support to the rest of the client at registration: links marked for Helpshift open
 * its support screen through WhenSettled, and two facts tell of the kept letters.
 */
using Glyphora.Client.Features.Links;

namespace Glyphora.Client.Features.Support;

/// <summary>Answers the usual questions, and lets the player write a letter about others.</summary>
public sealed class SupportFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        DeeplinkDelegate.OnLinkFollowed.Add(link =>
        {
            if (link.HasHelpshift)
                DeeplinkDelegate.WhenSettled(() => HelpshiftPlugin.Instance.ShowSupport());
        });
        Facts.Tell("letters kept", () => SupportLetter.Kept.Count());
        // Kept lists the oldest first, so the last is the newest; without letters the fact is
        // null.
        Facts.Tell("last letter", () => SupportLetter.Kept.LastOrDefault() is { } file ? File.ReadAllText(file) : null);
    }
}
