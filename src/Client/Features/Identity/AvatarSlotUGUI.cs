using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Identity;

/// <summary>Shows anybody's face, with what the modifiers add to it.</summary>
public class AvatarSlotUGUI(Artwork avatarImage) : Component
{
    public Artwork AvatarImage => avatarImage;

    /// <summary>It shows the player, and follows what they choose.</summary>
    public bool AlwaysMe { get; init; }

    public virtual void Setup(Profile profile)
    {
        var isMeOffline = !NetworkConnectivityPinger.Connected && profile.ServerId == LeaguesManager.DAO?.MyId;
        var avatars = ProfileAvatarManager.Instance;
        avatarImage.Name = avatars.ProfileAvatarConfig.GetAvatarSpriteByID(
            isMeOffline ? SocialManager.StoredAvatarID : profile.AvatarId, profile.Portrait_ID);
        avatars.AppendAvatarDisplay(this, profile);
    }

    protected override void OnEnable()
    {
        if (!AlwaysMe)
            return;

        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        OnMyProfileUpdate();
    }

    protected void OnMyProfileUpdate()
    {
        if (LeaguesManager.DAO is { } clubs)
            Setup(clubs.MyProfile);
    }
}

/// <summary>Lets features decorate faces, wherever they are shown.</summary>
public sealed class ProfileAvatarManager
{
    List<ProfileAvatarDisplayModifier>? orderedAvatarModifiers;

    public static ProfileAvatarManager Instance => Stage.One<ProfileAvatarManager>();

    public AvatarConfig ProfileAvatarConfig { get; set; } = AvatarConfig.Members;

    /// <summary>A feature adds its own in <c>Register</c>: the first face that is shown settles their order.</summary>
    public List<ProfileAvatarDisplayModifier> AvatarDisplayModifiers { get; } = [];

    public void AppendAvatarDisplay(AvatarSlotUGUI avatarDisplay, Profile profile)
    {
        orderedAvatarModifiers ??= [.. AvatarDisplayModifiers.OrderBy(modifier => modifier.Priority)];
        foreach (var modifier in orderedAvatarModifiers)
        {
            if (modifier.IsActive() && modifier.AppendAvatarDisplay(avatarDisplay, profile) && modifier.Exclusive)
                return;
        }
    }
}

public abstract class ProfileAvatarDisplayModifier
{
    /// <summary>The lowest comes first.</summary>
    public int Priority { get; init; }

    /// <summary>Where it has applied itself, no later one is asked.</summary>
    public bool Exclusive { get; init; }

    public abstract bool IsActive();

    /// <returns>Whether it has applied itself.</returns>
    public abstract bool AppendAvatarDisplay(AvatarSlotUGUI avatarDisplay, Profile profile);
}
