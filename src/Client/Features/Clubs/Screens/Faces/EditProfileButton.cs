/*
 * Puts the player's face on a button that opens the profile's editor. Build places it in the lobby
 * and ties its visibility to ProfileUnlocked, while Add does the work for any place: it stacks the
 * frame, the face and the tap there. The frame starts hidden, and the nested modifier turns it on
 * or off when an avatar on such a button is displayed.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The player's face. A tap on it opens the profile's editor.</summary>
public sealed class EditProfileButton : Component
{
    SceneObject subscriberFrame = null!;

    public bool IsLevelComplete { get; private init; }

    /// <summary>
    /// One open meeting place is enough, even while the clubs are locked. With no meeting places,
    /// only the clubs' lock decides.
    /// </summary>
    public static bool ProfileUnlocked() =>
        LeaguesManager.IsUnlocked || ProfileAvatarManager.Instance.MeetingPlaces.Exists(isOpen => isOpen());

    public static void Build(LobbySpot spot)
    {
        Add(spot.Object, spot.IsLevelComplete);
        spot.ShowWhile(ProfileUnlocked);
    }

    public static EditProfileButton Add(SceneObject place, bool isLevelComplete = false)
    {
        var button = place.Add(new EditProfileButton { IsLevelComplete = isLevelComplete });
        // At -8 against the face's -3, the frame's edge lies 5 further out than the face's on each
        // side.
        button.subscriberFrame = new SceneObject("Subscriber's frame", place, active: false).Fill(-8, -8, -8, -8);
        button.subscriberFrame.Add(new Painting(PaintFrame, margin: 16, state: "subscriber"));
        var face = new SceneObject("My face", place).Fill(-3, -3, -3, -3);
        face.Add(new AvatarSlotUGUI(face.Draw()) { AlwaysMe = true });
        place.Pressable(button.OnButtonClicked);
        return button;
    }

    public void OnButtonClicked()
    {
        // Only a button made for a completed level sets the access point, and it does so before
        // the editor opens.
        if (IsLevelComplete)
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.profile_lc_button;
        Meta.ShowUGUIFlyOut<EditProfileFlyout>();
    }

    /// <summary>Paints the pencil that marks what a tap lets the player change.</summary>
    internal static void PaintPencil(SKCanvas canvas, Look look, SKRect box) => look.Pictures.Show(
        canvas, "clubs/pencil", Painters.RoundButton.Plate(canvas, look, box.Centre, box.Width / 2), box.Width * 0.6f);

    static void PaintFrame(SKCanvas canvas, Look look, SKRect box)
    {
        using var ring = Shapes.Oval(box);
        canvas.Stroke(ring, Palette.Glow.Opacity(0.8f), 6, blur: 10);
        Heraldry.Cast(canvas, ring, Heraldry.Gold, height: 3);
    }

    /// <summary>Shows a golden frame on this button to players who have a ticket.</summary>
    public sealed class GoldenTicketProfileAvatarDisplayModifier : ProfileAvatarDisplayModifier
    {
        public override bool IsActive() => true;

        /// <summary>
        /// Add puts the avatar one level below the button, so the button is found on the avatar's
        /// parent; an avatar without such a parent gives false. The single = is meant: it switches
        /// the frame and passes the same value on as the result.
        /// </summary>
        public override bool AppendAvatarDisplay(AvatarSlotUGUI avatarDisplay, Profile profile) =>
            avatarDisplay.Object.Parent?.Get<EditProfileButton>() is { } button
            && (button.subscriberFrame.IsOn = profile.HasSubscriptionActive);
    }
}
