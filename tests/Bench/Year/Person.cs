using Glyphora.Client;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Pets;
using Glyphora.Engine;
using Glyphora.Minigames;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// Plays as a person does: with slips, with a hint when a board is hard, and curious about whatever has a badge. It
/// takes what is given, joins a club, feeds its pets and goes to the fair. It never buys, and watches nothing. It is
/// eager to play: what the lobby opens only after a moment, as the calendar, it mostly meets when it comes home.
/// </summary>
sealed class Person(Session session, Diary diary, Random chance)
{
    /// <summary>Levels from one hint to the next, and days from one visit to the fair to the next.</summary>
    const int HintEvery = 5, FairEvery = 4;

    /// <summary>How long it looks at what it has pressed, and puzzles before it asks for a hint, in seconds.</summary>
    const double Look = 1.5, Puzzling = 60;

    const int MostGifts = 12, FairLevels = 2;

    readonly HashSet<string> visited = [], taken = [], played = [];
    Solver solver = new(session, isCalm: true);

    /// <summary>At which level it wanted a hint, and whether it could have one.</summary>
    public List<(int Level, bool Had)> Hints { get; } = [];

    /// <summary>On how many evenings it has seen its pets, and left them fed.</summary>
    public (int Seen, int Fed) Pets { get; private set; }

    /// <summary>Plays one sitting, from opening the game to closing it.</summary>
    public void Sit(int levels, bool isEvening)
    {
        solver = new(session, isCalm: true);
        visited.Clear();
        diary.LastStep = () => solver.LastStep;
        diary.Moment = Moment.Beginning;
        session.Start();
        solver.Play(levels: 0);
        for (var level = 0; level < levels; level++)
            Play();

        diary.Moment = Moment.Looking;
        solver.GoHome();
        LookRound(solver.GoHome);
        if (isEvening)
        {
            if (LeaguesManager.IsAvailable() && LeaguesManager.DAO is { MyGuild: null })
                JoinClub();
            if (KLVPetsManager.IsFeatureUnlocked())
                CareForPets();
            if (chance.Next(FairEvery) == 0 && MinigameMainMenuButton.IsShown)
                GoToFair();
        }

        diary.Write($"  {App.Player.Level,5} has {App.Player.Credits} coins, {App.Player.Stars} apples, " +
            $"{App.Player.Hints} {App.Player.HintPicker} {App.Player.MegaHints} hints, {App.Player.Food} food");
        session.Dispose();
    }

    void Play()
    {
        diary.Moment = Moment.Looking;
        LookRound(() => solver.Play(levels: 0));
        diary.Moment = Moment.Playing;
        if (chance.Next(4) == 0)
            Slip();
        solver.Play(levels: 0);
        if (chance.Next(HintEvery) == 0)
            TakeHint();
        solver.Play(levels: 1);
    }

    void TakeHint()
    {
        if (HintFeatureManager.Instance is not { HintButton: { IsWorking: true } hint } hints)
            return;

        if (App.Player.Level <= App.GetGameEcon().SpHintEndLevel) // there, patience is rewarded
            session.PassUntil(() => hints.FreeHintOnLastCheck, Puzzling);
        var canHave = hints.FreeHintOnLastCheck || App.Player.Hints > 0 || App.Player.Credits >= hint.HintCost;
        Hints.Add((App.Player.Level, canHave));
        if (canHave)
            Tap(hint.Object);
        else
            diary.Write($"  {App.Player.Level,5} can't have a hint");
    }

    /// <summary>Sweeps two letters that are seldom a word.</summary>
    void Slip()
    {
        if (Pan.Instance is not { NumberOfLetters: > 2 } wheel)
            return;

        var way = new[] { 0, wheel.NumberOfLetters - 1 }
            .Select(place => session.Stage.Screen.ToPixels(wheel.GetLetterPosition(place)));
        session.Touch([.. way], seconds: 0.1);
    }

    /// <summary>Opens what calls for a look, once each, and takes what is given there.</summary>
    void LookRound(Action comeBack)
    {
        while (Calling() is { } button)
        {
            visited.Add(button.Name);
            diary.Write($"        looks at {button.Name}");
            Tap(button);
            session.Pass(2 * Look);
            TakeGifts();
            if (LevelContext.Current.IsPlayingDailyChallenge)
                solver.Play(levels: 1, goesOn: false);
            comeBack();
        }
    }

    void JoinClub()
    {
        diary.Write("        joins a club");
        string[] way =
        [
            "tap Clubs", "until \"Snowdrop Society\"", "wait 1", "tap \"Snowdrop Society\"", "until \"JOIN CLUB\"",
            "wait 1", "tap \"JOIN CLUB\"", "wait 4",
        ];
        new Script(session, TextWriter.Null).Do(way);
        solver.GoHome();
    }

    /// <summary>
    /// Looks after the pets: calls those that can come to live with it, raises one when it is rich, and feeds them all.
    /// </summary>
    void CareForPets()
    {
        Tap("Pets");
        if (!session.PassUntil(() => KLVPetsScreenUI.Instance != null, limit: 5))
        {
            diary.Write("        finds its pets' door shut, and knocks again");
            Tap("Pets");
        }

        session.Pass(2 * Look);
        Feed(); // when their food runs out, the home turns to its first pet
        while ((KLVPetsManager.GetAnyUpgradeablePet(onlyUnlockable: true) ??
            KLVPetsManager.AllPetsCollection.FirstOrDefault(IsAffordable)) is { } pet)
        {
            diary.Write($"        {(pet.IsUnlocked ? "raises" : "calls")} {pet.Info.Name}");
            Tap($"{pet.Info.Name}");
            session.Pass(Look);
            Tap("Upgrade");
            session.Pass(Look);
        }

        Feed();
        if (KLVPetsManager.IsAnyPetUnlocked())
            Pets = (Pets.Seen + 1, Pets.Fed + (KLVPetsManager.IsAnyPetHungry() ? 0 : 1));
        session.Pass(Look);
        solver.GoHome();

        void Feed()
        {
            if (KLVPetsManager.IsAnyPetHungry() && App.Player.Food > 0)
                Tap("Feed");
        }
    }

    static bool IsAffordable(KLVPet pet) => pet.HasCardsForNextStep && pet.NextStep.Coins < App.Player.Credits / 2;

    void TakeGifts()
    {
        taken.Clear();
        while (taken.Count < MostGifts && Gift() is { } gift && taken.Add(gift.Name))
        {
            diary.Write($"          presses {gift.Name} \"{gift.Get<PushButton>()!.Text.ReplaceLineEndings(" ")}\"");
            Tap(gift);
            session.Pass(Look);
        }
    }

    /// <summary>A button whose badge calls for a look. The badges of the hints only count them.</summary>
    SceneObject? Calling() => session.Stage.Scenes.FindAll<Button>()
        .Where(button => button is LobbyButton { Badge: not "" } or RoundButton { Badge: not "" } &&
            button.Object.Name is not ("Hint" or "Picker" or "Wand"))
        .Select(button => button.Object)
        .FirstOrDefault(button => !visited.Contains(button.Name) && session.Eyes.CanTouch(button));

    /// <summary>A button that gives something: a primary one that costs nothing.</summary>
    SceneObject? Gift() => session.Stage.Scenes.FindAll<PushButton>()
        .Where(button => button.Tone == Tone.Primary && !Solver.Costs(button) && !Solver.IsUnwanted(button))
        .Select(button => button.Object)
        .FirstOrDefault(button => !taken.Contains(button.Name) && session.Eyes.CanTouch(button));

    /// <summary>Plays the newest game of the fair that it doesn't know, or any other.</summary>
    void GoToFair()
    {
        var open = MinigamesPopup.Listed.Select(game => game.Id).ToList();
        var game = open.LastOrDefault(game => !played.Contains(game)) ?? open[chance.Next(open.Count)];
        played.Add(game);
        diary.Write($"        plays {game}");
        var bot = new Bot(session);
        bot.Enter(game);
        bot.Win(FairLevels);
        bot.Leave();
        solver.GoHome();
    }

    void Tap(string name) => Tap(session.Eyes.Find(name, isText: false, out var obstacle) ??
        throw new Failure(obstacle));

    void Tap(SceneObject thing) => session.Touch([session.Eyes.Middle(thing)], 0);
}
