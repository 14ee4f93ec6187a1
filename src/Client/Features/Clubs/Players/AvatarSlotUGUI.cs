namespace Glyphora.Client.Features.Clubs;

/// <summary>Shows the face of a player, with what features add to it.</summary>
public class AvatarSlotUGUI(Artwork avatarImage) : Component
{
    public Artwork AvatarImage => avatarImage;

    /// <summary>Whether the slot always shows the player's own face, even when they choose another one.</summary>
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

    /// <summary>
    /// What features add to faces. A feature has to add its modifier in <c>Register</c>, because the order is settled
    /// when the first face is shown.
    /// </summary>
    public List<ProfileAvatarDisplayModifier> AvatarDisplayModifiers { get; } = [];

    /// <summary>
    /// Where others see the player. Once one of these is open, the player may choose their name and face.
    /// </summary>
    public List<Func<bool>> MeetingPlaces { get; } = [];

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
    /// <summary>Decides the order of the modifiers. The lowest comes first.</summary>
    public int Priority { get; init; }

    /// <summary>If this modifier has changed a face, no later one may change it.</summary>
    public bool Exclusive { get; init; }

    public abstract bool IsActive();

    /// <returns>Whether the modifier has changed the face.</returns>
    public abstract bool AppendAvatarDisplay(AvatarSlotUGUI avatarDisplay, Profile profile);
}
