/*
 * Draws one player's row in the standings and the bubble that lists a chest's prizes. The list
 * calls Show for a row's real place, while the climb on the main screen calls ShowAt with other
 * places for a time. In the player's own row an editor can cover the figures: Submit checks the
 * name and passes it to the manager, and DisableUpdateNickname takes the editor away and draws the
 * row again.
 */
using System.Numerics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using Step = Glyphora.Client.Features.Cup.Tournament2FTUXStep;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// A player's row in the cup, with the chest that their place would win. Players can enter a nickname in their own row.
/// </summary>
public sealed class Tournaments2LeaderboardEntryUI : RankRow<Tournament2LeaderboardEntry>
{
    public const int MAX_REWARDED_RANK = 5;

    Artwork rewardChestIcon = null!;
    SceneObject? editor;
    Engine.TextField nicknameIF = null!;
    /// <summary>
    /// Counts from 0 and holds the place that is shown, which differs from Index while the rows
    /// climb.
    /// </summary>
    int leaderboardIndex = -1;

    public SceneObject RewardChestIcon => rewardChestIcon.Object;

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    static string PresentName => SocialManager.ProfileName;

    /// <summary>
    /// Worked out at each reading, so prizes that reach the cup later are used at the next tap.
    /// From index 5 on there are none. A filled table gives its entry, or null if it is too short;
    /// without one the defaults apply, which count places from 1.
    /// </summary>
    List<GiftReward>? Rewards => leaderboardIndex >= MAX_REWARDED_RANK ? null
        : Tournaments2MainScreen.TournamentData?.Rewards is [_, ..] table ? table.ElementAtOrDefault(leaderboardIndex)
        : Tournaments2Manager.GetDefaultRewards(leaderboardIndex + 1);

    /// <summary>
    /// Shows the row as if it stood at this place. While the player's row climbs, it isn't at its final place yet.
    /// </summary>
    public void ShowAt(int index)
    {
        leaderboardIndex = index;
        var who = Item.ToProfile();
        if (Item.IsMe && who.Name == "")
            who.Name = PresentName;
        ShowRank(index + 1, who, $"{Item.Score}", Item.IsMe);
        // The quiet tone only fills in where no tone has been set.
        Tone ??= Client.Tone.Quiet;
        rewardChestIcon.Name = Rewards == null ? "" : CupStage.ChestOf(index + 1);
        RewardChestIcon.Get<Engine.Button>()!.IsInteractable = Rewards != null;
    }

    public void OnRewardChestClicked()
    {
        TZAudioController.Play("TournamentOnChestClicked");
        if (Lessons?.IsFTUXActivated(Step.Reward) == true)
            Lessons.NextFTUXStep(sceneChange: false);
        if (Rewards is { } rewards && Tournaments2MainScreen.Instance is { } screen)
            Tournaments2RewardTooltip.Show(screen.Object, RewardChestIcon, rewards);
    }

    /// <summary>
    /// Lets the player enter a nickname. If they leave the field as it is, they keep their present name.
    /// </summary>
    public void EnableUpdateNickname()
    {
        editor = Object.Pin("Nickname editor", new(122, 0), new(720, Object.Height));
        // The present name is the hint behind an empty field, so leaving it empty reads as keeping
        // that name. It is escaped so that signs in it aren't taken for markup.
        new Flow(editor, isColumn: false, gap: 20)
            .Field(out nicknameIF, "", Markup.Escape(PresentName), Profile.LongestName, width: 590)
            .Tool(out _, "Submit", LineIcon.Check, Submit);
        nicknameIF.Object.Name = "Nickname";
        nicknameIF.Entered += Submit;
        nicknameIF.Finished += Submit;
        ShowFigures(false);
    }

    public void DisableUpdateNickname(string nickname)
    {
        var was = editor;
        // Cleared before the editor is destroyed: should the field report its end on the way out,
        // Submit finds no editor and returns.
        editor = null;
        Item.Name = nickname;
        was?.Destroy();
        ShowFigures(true);
        ShowAt(Index);
    }

    public void FocusNickname()
    {
        if (editor != null)
            nicknameIF.Focus();
    }

    public void PlayFrameSparkleEffect()
    {
        TZAudioController.Play("TournamentOnRankChanged");
        var sparkles = Object.Pin("Sparkles", default, default).Add(Glints.Make(speed: (40, 200), life: (0.4f, 0.8f)));
        sparkles.Area = Object.Size;
        sparkles.Rate = 60;
        sparkles.Duration = 0.85f;
        sparkles.Play();
        // Sparkles are made for 0.85 seconds and live for at most 0.8, so the last is gone by
        // 1.65, before the object is destroyed.
        sparkles.Object.Sequence().Wait(1.8f).Call(sparkles.Object.Destroy);
    }

    protected override void Build(Flow row)
    {
        AddWho(row);
        rewardChestIcon = row.Put("Chest", 104, 104).Draw();
        RewardChestIcon.Pressable(OnRewardChestClicked);
        AddScore(row);
    }

    protected override void Show(Tournament2LeaderboardEntry item) => ShowAt(Index);

    protected override void OnUpdate()
    {
        // Looks for focus in each update, but acts only at the lesson's first sub-step, so holding
        // the focus doesn't push the lesson on again.
        if (editor != null && nicknameIF.IsFocused && Lessons is { ActivatedFTUX: Step.Nickname, StepFTUX: 0 })
            Lessons.NextFTUXStep(sceneChange: false);
    }

    void ShowFigures(bool areShown)
    {
        foreach (var part in new[] { NamePlace, RewardChestIcon, ScorePlace })
        {
            // The parts turn transparent and are not switched off, so they keep their room in the
            // row. Touches are blocked too, or the unseen chest could still be tapped.
            part.GetOrAdd<Group>().Alpha = areShown ? 1 : 0;
            part.Get<Group>()!.ReceivesTouches = areShown;
        }
    }

    void Submit()
    {
        // The check button, Entered and Finished all lead here, so one entry may call this more
        // than once.
        if (editor == null || !IsWorking)
            return;

        // Blank text gives the present name, and "  Ann " becomes "Ann". The check below sees the
        // name in lower case, while the manager gets it as typed.
        var name = string.IsNullOrWhiteSpace(nicknameIF.Text) ? PresentName : nicknameIF.Text.Trim();
        if (Objectionable.Valid(name.ToLowerInvariant()))
            Manager?.SetTournamentPlayerProfile(name);
        else
        {
            nicknameIF.Text = "";
            // Finishes a shake that still runs, so the next one starts from the editor's resting
            // place.
            editor.StopTweens(finish: true);
            editor.Shake(0.3f);
        }
    }
}

/// <summary>Shows what is in a chest. A tap anywhere closes it.</summary>
public static class Tournaments2RewardTooltip
{
    const float ItemWidth = 180, Height = 240;

    public static string GetAmountTxtFromType(GiftReward reward) => reward.Type switch
    {
        GiftRewardType.COINS => $"{reward.Amount}",
        GiftRewardType.PET_FOOD or GiftRewardType.COLLECTABLE_CARD => $"x{reward.Amount}",
        GiftRewardType.LIMITTED_TIME_HINT_OFFER =>
            string.Format(Texts.Say("cup_mins", "{0}mins"), reward.OfferDuration),
        _ => "",
    };

    public static void Show(SceneObject screen, SceneObject chest, List<GiftReward> rewardList)
    {
        var tip = new SceneObject("Prizes", screen).Fill();
        var background = new SceneObject("Put away", tip).CoverScreen();
        background.Add(new Sheet(default) { IsTouchable = true });

        var items = new SceneObject("Items", tip) { Size = new(rewardList.Count * ItemWidth + 60, Height) };
        var paper = items.Add<SpeechBubble>();
        items.KeepBeside(chest, at =>
        {
            // Keeps the bubble's right edge at least 30 from the canvas edge. With three prizes it
            // is 600 wide, so on a canvas of 1080 its centre goes no further right than 210. The
            // tail's target is relative to the bubble, so it still points at the chest after such
            // a shift.
            items.Position = new(Math.Min(at.X, Screen.CanvasWidth / 2 - 30 - items.Width / 2), at.Y + Height / 2 + 84);
            paper.Target = at - items.Position;
        });
        foreach (var (index, reward) in rewardList.Index())
        {
            // Centres the prizes around 0: two stand at -90 and 90, three at -180, 0 and 180.
            var item =
                items.Pin("Item", new((index - (rewardList.Count - 1) / 2f) * ItemWidth, 0), new(ItemWidth, 190));
            item.Pin("ItemIcon", new(0, 28), new(120)).Draw(GiftRewardUI.PictureOf(reward));
            item.Pin("ItemLabel", new(0, -66), new(ItemWidth, 56))
                .Caption(Theme.Skin.Heading, GetAmountTxtFromType(reward));
            if (reward.Type == GiftRewardType.LIMITTED_TIME_HINT_OFFER)
                item.Tag($"{reward.Discount}%");
        }

        items.Grow(Vector2.One, 0.2f, Ease.OutBack, from: Vector2.Zero);
        background.Add<Engine.Button>().Clicked += OnBackgroundClicked;
        background.Add<EscapeKey>();

        void OnBackgroundClicked()
        {
            // Switched off first, so a second tap can't start the closing again while the bubble
            // shrinks.
            background.IsOn = false;
            items.Grow(0, 0.2f, Ease.InBack).Then(tip.Destroy);
        }
    }
}
