/*
 * Builds the large view of one pet in the constructor and fills it in Setup, which
 * PetsScreenMain.Refresh calls for each change of pet or state. The stage holds the figure, the
 * unlocking cards, the bowl and the effects, while the desk holds the texts and the two buttons. A
 * click changes the data through KLVPetsManager, then refreshes the whole home, which leads back
 * to Setup, and only then starts its animations. While the pets are fed, the frame logic turns the
 * feed button into a countdown and refreshes the home once they are hungry.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Shows the chosen pet on its blanket, with its name, its ability, and the buttons to feed and to upgrade.
/// </summary>
public sealed class KLVPetProfile : FrameSkipper
{
    /// <summary>
    /// The buttons sit at plus and minus ButtonX, so their centres are 508 apart; at a width of 476
    /// that leaves a gap of 32.
    /// </summary>
    const float PetHeight = 640, ButtonX = 254, BowlAside = -900, BowlSeconds = 0.45f;

    static readonly Vector2 ButtonSize = new(476, 150);

    readonly PetFigure figure;
    readonly Label petName, description;
    readonly PushButton feedButton, upgradeButton;
    readonly TagSign upgradeTag;
    readonly SceneObject stage, foodIcon, feedArrow, upgradeArrow, levelupAnim;
    readonly Particles glitter;
    readonly UnlockingCards cards;
    /// <summary>
    /// Serve destroys the bowl at the end of a meal without clearing this field, so it can still
    /// hold a bowl that is already gone.
    /// </summary>
    SceneObject? bowl;
    Tween? levelup;
    /// <summary>
    /// Null until the first Setup. The click handlers and both update methods read it, so Setup has
    /// to run before any of them.
    /// </summary>
    KLVPet thisPet = null!;

    /// <param name="panel">An object on the lower edge of the screen.</param>
    public KLVPetProfile(SceneObject panel)
    {
        stage = new("Stage", panel);
        new SceneObject("Blanket", stage) { Y = 6, Size = new(860, 210) }
            .Add(new Painting(HomeArt.Blanket, margin: 50, state: "blanket"));
        figure = PetFigure.Add(stage, PetHeight);
        figure.IsHero = true;
        cards = new(stage);
        glitter = new SceneObject("Glitter", stage) { Y = 320 }
            .Add(Glints.Make(speed: (400, 1000), life: (0.7f, 1.3f)));
        levelupAnim = new("Level up", stage, active: false) { Y = 860, Size = new(560, 112) };
        levelupAnim.Add(new Ribbon { Text = Texts.Say("klvpets_level_up_upper", "LEVEL UP!"), Tone = Tone.Alert });

        var desk = new SceneObject("Desk", panel);
        var paper = new SceneObject("Ability", desk) { Y = 190, Size = new(984, 176) };
        paper.Add(new Painting((canvas, look, box) => Painters.Card.Paint(canvas, look, box, 10, 42), 64, "ability"));
        description = new SceneObject("Text", paper).Fill(44, 44, 44, 14).Add(new Label("", Theme.Skin.Body));
        var sign = new SceneObject("Name", paper) { Anchor = new(0.5f, 1), Y = 14, Size = new(440, 96) };
        sign.Add(new Painting(HomeArt.Sign, margin: 30, state: "name sign"));
        petName = new SceneObject("Text", sign).Fill(left: 40, right: 40)
            .Add(new Label("", TextStyles.Prize(58)) { Wraps = false });

        feedButton = AddButton("Feed", -ButtonX, Tone.Primary, OnClick_FeedAllPets, out feedArrow);
        foodIcon = new("Food", feedButton.Object) { Position = new(-170, 10), Size = new(104) };
        foodIcon.Add(new Artwork { Name = PetArt.Packs[0] });
        upgradeButton = AddButton("Upgrade", ButtonX, Tone.Price, OnClick_Upgrade, out upgradeArrow);
        upgradeTag = upgradeButton.Object.Tag(Texts.Say("upgrade_upper", "UPGRADE"));

        // Only this callback gives the desk and the stage their height and scale; the constructor
        // leaves both unset above.
        panel.Add(new Shaped(shape =>
        {
            desk.Y = shape.Pick(356, 420, 480);
            desk.Scale = new(shape.Pick(0.86f, 1, 1));
            stage.Y = HomeArt.BlanketY(shape);
            stage.Scale = new(shape.Pick(0.68f, 1, 1.05f));
        }));

        // The arrow starts inactive and is handed out, so that Point can switch it on and off
        // later.
        PushButton AddButton(string name, float x, Tone tone, Action click, out SceneObject arrow)
        {
            var button = new SceneObject(name, desk) { X = x, Size = ButtonSize }.Add(new PushButton { Tone = tone });
            button.Clicked += click;
            arrow = new("Arrow", button.Object, active: false) { X = 212, Rotation = 180, Size = new(68) };
            arrow.Add(new Artwork { Name = PetArt.Arrow });
            return button;
        }
    }

    static KLVPetsManager Pets => KLVPetsManager.Instance!;

    public void Setup(KLVPet pet)
    {
        // The bowl and the level-up animation belong to the pet shown so far, so they end while
        // thisPet still refers to it. Refreshing the same pet skips this block and lets them play
        // on.
        if (pet != thisPet)
        {
            bowl?.Destroy();
            levelup?.Finish();
            figure.Object.PunchPosition(new(0, 30), seconds: 0.3f, vibrato: 1);
        }

        thisPet = pet;
        petName.Text = App.Game == GameNames.Glyphora ? $"• {pet.Info.Name} •" : $"{pet.Info.Name}";
        description.Text = KLVPetsManager.GetAbilityDescription(pet);
        figure.Show(pet);
        cards.Show(pet);
        UpdateUpgradeButton();
        UpdateFeedButton();
    }

    void UpdateUpgradeButton()
    {
        // The button has three faces. Without enough cards it shows progress, such as "LOCKED"
        // above "2/3" for a locked pet with two of three cards. With enough cards it shows the
        // coin price for an unlocked pet and "UNLOCK NOW" for a locked one.
        var step = thisPet.NextStep;
        var isReady = thisPet.HasCardsForNextStep;
        var label = thisPet.IsUnlocked ? Texts.Say("upgrade_upper", "UPGRADE") : Texts.Say("locked_upper", "LOCKED");
        upgradeButton.Object.IsOn = !KLVPetsManager.IsPetMaxLevel(thisPet);
        // At the highest level the upgrade button is hidden, and the feed button moves to the
        // middle.
        feedButton.Object.X = upgradeButton.Object.IsOn ? -ButtonX : 0;
        upgradeButton.IsInteractable = isReady;
        // The tag carries the word "UPGRADE" only while the button itself shows a bare price;
        // otherwise the button's own text says what it is for.
        upgradeTag.Object.IsOn = isReady && thisPet.IsUnlocked;
        (upgradeButton.Text, upgradeButton.TextSize) =
            !isReady ? ($"{label}\n{thisPet.Cards}/{step.Cards}", 46)
            : thisPet.IsUnlocked ? ($"{step.Coins}", 64)
            : (Texts.Say("klvpets_unlock_now_upper", "UNLOCK NOW"), 54);
        upgradeButton.Picture = upgradeTag.Object.IsOn ? "coin" : null;
        Point(upgradeArrow, isReady && !thisPet.IsUnlocked);
    }

    void UpdateFeedButton()
    {
        // Having no hungry pet isn't enough: with no pet unlocked there is no meal to count down,
        // so the button keeps its feeding text.
        var areFed = KLVPetsManager.IsAnyPetUnlocked() && !KLVPetsManager.IsAnyPetHungry();
        feedButton.IsInteractable = KLVPetsManager.IsAnyPetHungry();
        foodIcon.IsOn = !areFed;
        feedButton.Text = Texts.Say("feed_all_pets_upper_formatted", "FEED ALL\nPETS");
        feedButton.TextSize = 46;
        feedButton.Tone = areFed ? Tone.Quiet : Tone.Primary; // a main button would write the time in capitals
        // Each refresh hides this arrow, so whoever wants to show it must call Point after the
        // refresh.
        Point(feedArrow, false);
        // The direct call replaces the feeding text set above at once. It can't loop through
        // Refresh here, since Logic is set only when no pet is hungry.
        Logic = areFed ? UpdateTimer : null;
        Logic?.Invoke();
    }

    void UpdateTimer()
    {
        // The refresh comes back to UpdateFeedButton, which clears Logic and restores the feeding
        // text. Returning here keeps the countdown from writing over that text.
        if (KLVPetsManager.IsAnyPetHungry())
        {
            PetsScreenMain.Instance!.Refresh(null);
            return;
        }

        var left = Pets.GetTimeCountdownToNextFeed();
        // Hours and minutes are what remains after whole days, and seconds are dropped: 47 hours,
        // 59 minutes and 30 seconds give "1d 23h 59m", and 90 minutes give "01h 30m".
        var days = left.Days > 0 ? $"{left.Days}{Texts.Say("time_day", "d")} " : "";
        feedButton.Text = $"{days}{left.Hours:00}h {left.Minutes:00}m";
        feedButton.TextSize = 54;
    }

    void OnClick_FeedAllPets()
    {
        const float untilFull = BowlSeconds + PetLife.MealSeconds;
        // False means that the player lacks food and nothing was changed, so the store opens and
        // no meal is played.
        if (!Pets.FeedAllPets())
        {
            TZStore_KLVPets.Open(showNext: true);
            return;
        }

        // The pets have just been fed, so a popup that asks for feeding has no more use.
        TZWindowManager.Instance?.IsWindowInQueue<KLVPetsFeedFoodPopup>()?.Close();
        PetsScreenMain.Instance!.Refresh(thisPet);
        figure.Cheer(after: untilFull, eats: true);
        // The cards wait for the end of the meal. If the pet on show is locked, no bowl is served,
        // and they cheer at once.
        PetsScreenMain.Instance.Cheer(after: thisPet.IsUnlocked ? untilFull + 0.4f : 0);
        if (!thisPet.IsUnlocked)
            return;

        bowl?.Destroy();
        bowl = new("Bowl", stage) { Position = new(BowlAside, 50), Size = new(340) };
        Stage.Routines.Run(Serve(bowl), bowl);
    }

    /// <summary>
    /// Slides the bowl in from the left, empties it and slides it out to the right. The biscuits
    /// run out after 0.45 + 0.2 + MealSeconds - 0.4 seconds, which is 0.2 seconds before the
    /// figure's cheer at BowlSeconds + MealSeconds. Changing a wait here means checking untilFull
    /// in OnClick_FeedAllPets too.
    /// </summary>
    static IEnumerator Serve(SceneObject bowl)
    {
        var food = bowl.Add(new FoodBowl());
        Sound.Play("PetBowl");
        yield return bowl.MoveX(0, BowlSeconds, Ease.OutBack);
        yield return Wait.Seconds(0.2);
        yield return bowl.Animate(food.Biscuits, 0, PetLife.MealSeconds - 0.4f, left => food.Biscuits = (int)left);
        yield return bowl.MoveX(-BowlAside, BowlSeconds, Ease.InBack).After(0.1f);
        bowl.Destroy();
    }

    void OnClick_Upgrade()
    {
        // UpgradePet returns nothing, and it leaves the level alone when cards or coins are
        // lacking. Comparing the level before and after tells whether there is something to
        // celebrate.
        var before = thisPet.LevelIndex;
        Pets.UpgradePet(thisPet);
        PetsScreenMain.Instance!.Refresh(thisPet);
        if (thisPet.LevelIndex == before)
            return;

        upgradeButton.IsInteractable = false; // for a moment, because a double tap would also pay for the next step
        ShowLevelupAnim();
        // Level 0 means that the pet was locked until now, so the arrow leads the player on to the
        // first meal. This has to follow Refresh, which hides the arrow.
        Point(feedArrow, before == 0 && KLVPetsManager.IsAnyPetHungry());
    }

    void ShowLevelupAnim()
    {
        Sound.Play("PetLevelUp");
        figure.Cheer();
        glitter.Emit(36);
        levelup?.Stop();
        levelupAnim.IsOn = true;
        // The banner fades in and grows for 0.3 seconds, starts to fade at 1 second and is
        // switched off at 1.5. The call at 0.5 seconds ends the lock that OnClick_Upgrade put on
        // the button, by working out its state anew.
        levelup = levelupAnim.Sequence()
            .Append(levelupAnim.Fade(1, 0.3f, from: 0)).Join(levelupAnim.Grow(1, 0.3f, Ease.OutBack, from: 0.6f))
            .Insert(1, levelupAnim.Fade(0, 0.3f))
            .Call(UpdateUpgradeButton, at: 0.5f)
            .Call(() => levelupAnim.IsOn = false, at: 1.5f);
    }

    static void Point(SceneObject arrow, bool isOn)
    {
        const float above = 52; // at the button's corner, clear of its text and of the ability above
        // Ends an earlier bounce first, so that repeated calls don't leave two tweens moving the
        // same arrow between 52 and 68.
        arrow.StopTweens();
        arrow.IsOn = isOn;
        if (isOn)
            arrow.MoveY(above + 16, 0.75f, Ease.OutQuad, from: above).Yoyo();
    }
}
