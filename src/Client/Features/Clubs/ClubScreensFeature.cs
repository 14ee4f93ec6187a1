namespace Glyphora.Client.Features.Clubs;

/// <summary>All that the player sees of clubs, and the ways there.</summary>
public sealed class ClubScreensFeature : Feature
{
    protected override void Register() => ClubArt.Register();
}
