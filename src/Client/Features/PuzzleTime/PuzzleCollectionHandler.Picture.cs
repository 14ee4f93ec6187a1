using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

// The picture: how its pieces are rolled, what it pays, and where the next one comes from.
public sealed partial class PuzzleCollectionHandler
{
    public const int Pieces = 9;

    const string NamePlaceholder = "REPLACEME", FileExtension = "png";
    const string ShippedName = "academy", ShippedResource = "game/Glyphora/Events/PuzzleCollection/academy";

    readonly HashSet<string> downloading = [];

    /// <summary>A picture's file has come.</summary>
    public event Action? PictureArrived;

    /// <summary>A reward has just been collected, and the player hasn't seen the next picture yet.</summary>
    public bool IsStartingAnotherPuzzle { get; set; }

    public int CollectedPiecesCount => CurrentPuzzleProgress.Count(entry => entry == 1);

    public int CoinReward => Math.Min(BaseCoinReward + DuplicatePieceTotalCoin, MaxReward);

    static string CacheFolder => Path.Combine(Stage.DataFolder, "cache");

    public bool Has(int piece) => CurrentPuzzleProgress[piece] == 1;

    /// <summary>The fuller the picture, the likelier a duplicate; but none comes that would add no coins.</summary>
    public int GetRandomPieceIndex(bool isFirstRoll)
    {
        var pools = Enumerable.Range(0, Pieces).ToLookup(Has);
        int[] duplicates = [.. pools[true].Where(piece => isFirstRoll || piece != RolledPiece)];
        var chance = isFirstRoll ? (float)duplicates.Length / Pieces : RerollDuplicateChance;
        var isDuplicate = RandomSet.SingleInRange(1, 100) <= (int)(chance * 100) && CoinReward != MaxReward;
        return AnyOf(isDuplicate && duplicates.Length > 0 || !pools[false].Any() ? duplicates : [.. pools[false]]);
    }

    /// <summary>Pays for another piece in place of a duplicate, in one save with that piece.</summary>
    /// <returns>False when the coins are short.</returns>
    public bool Reroll()
    {
        if (RolledPiece is not { } piece || !Has(piece) ||
            RerollCost > 0 && !CurrencyController.DebitBalance(RerollCost, "Puzzle Piece Reroll"))
            return false;

        RolledPiece = GetRandomPieceIndex(isFirstRoll: false);
        return true;
    }

    /// <summary>A new piece goes into the picture; a duplicate adds to its reward.</summary>
    public void KeepRolledPiece()
    {
        if (RolledPiece is not { } piece)
            return;

        RolledPiece = null;
        if (Has(piece))
            DuplicatePieceTotalCoin += CoinPerDuplicate;
        else
            AddNewPieceToPuzzle(piece);
    }

    public void AddNewPieceToPuzzle(int piece)
    {
        var progress = CurrentPuzzleProgress;
        progress[piece] = 1;
        (CurrentPuzzleProgress, NewPuzzlePieces, EarnedPuzzlePiece) = (progress, [.. NewPuzzlePieces, piece], true);
        if (IsRewardReadyToCollect())
            HandleCurrentPuzzleSolved();
    }

    public void HandleCurrentPuzzleSolved() =>
        (CurrentPuzzleProgress, LastPuzzleName, IsReadyToReward) =
            ([.. Enumerable.Repeat(1, Pieces)], CurrentPuzzleName, true);

    /// <summary>Pays the finished picture and begins the next, in one save.</summary>
    /// <returns>The coins; null when there are none to collect.</returns>
    public int? CollectReward()
    {
        if (!IsReadyToReward || RewardType != GameEventRewardType.Coins)
            return null;

        var coins = CoinReward;
        App.Player.AddCredits(coins, "Puzzle Collect Reward");
        MarkRewarded();
        SetNextPuzzle();
        App.Player.SaveState();
        UpdateProgress();
        return coins;
    }

    public void MarkRewarded() => IsReadyToReward = false;

    public void SetNextPuzzle()
    {
        CompletedPuzzles = [.. CompletedPuzzles, CurrentPuzzleName];
        if (IsPuzzlePoolDepleted())
            CompletedPuzzles = [];
        BeginNewPuzzle();
        LifetimePuzzlesCompleted++;
        (NewPuzzlePieces, DuplicatePieceTotalCoin) = ([], 0);
    }

    /// <summary>The caller owns it. One that is missing is asked for again, and is null until it has come.</summary>
    public SKImage? LoadPicture(string name)
    {
        var file = name == ShippedName ? Assets.Find(ShippedResource) : FileOf(name);
        var picture = file == null ? null : ImageLoadingController.GetTexture2D(file);
        if (picture == null)
            Download(name);
        return picture;
    }

    // For testers.

    public void HackPuzzleSolution()
    {
        EarnedPuzzlePiece = true;
        OnPuzzlePieceCollected?.Invoke();
        HandleCurrentPuzzleProgression();
        KeepRolledPiece();
        if (IsRewardReadyToCollect())
            HandleCurrentPuzzleSolved();
        PuzzleCollectedInCurLevel++;
        UpdateProgress();
    }

    public string GetAllPuzzles() => $"{Puzzles.Length}\n{string.Join(", ", Puzzles)}";
    public string GetCompletedPuzzles() => $"{CompletedPuzzles.Length}\n{string.Join(", ", CompletedPuzzles)}";
    public int GetCompletedPuzzlesCount() => CompletedPuzzles.Length;
    public bool IsNextPuzzleDifferent() => CurrentPuzzleName != NextPuzzleName;

    /// <summary>
    /// Rolls the piece that a level has brought. While a reward waits, there is no picture to take it.
    /// </summary>
    void HandleCurrentPuzzleProgression()
    {
        KeepRolledPiece();
        if (!IsRewardReadyToCollect())
            RolledPiece = GetRandomPieceIndex(isFirstRoll: true);
    }

    bool IsPuzzlePoolDepleted() => !Puzzles.Except(CompletedPuzzles).Any();

    string GetNewPuzzleName() => AnyOf(IsPuzzlePoolDepleted() ? Puzzles : [.. Puzzles.Except(CompletedPuzzles)]);

    void RefreshCurrentPuzzleInfo()
    {
        if (CurrentPuzzleName == "")
            BeginNewPuzzle();
        else if (!File.Exists(FileOf(CurrentPuzzleName)))
            Download(CurrentPuzzleName);
    }

    void BeginNewPuzzle()
    {
        CurrentPuzzleName = NextPuzzleName = GetNewPuzzleName();
        CurrentPuzzleProgress = new int[Pieces];
        Download(NextPuzzleName);
    }

    void Download(string name)
    {
        if (FileOf(name) == null || !downloading.Add(name))
            return;

        var address = BaseURL.Replace(NamePlaceholder, Uri.EscapeDataString(name));
        RemoteResourcesLoadingController.DownloadItem(address, name, FileExtension, CacheFolder, (success, bytes) =>
        {
            downloading.Remove(name);
            ImageDownloadCallback(success, bytes);
        });
    }

    void ImageDownloadCallback(bool success, byte[]? bytes)
    {
        if (!success || bytes is not { Length: > 0 } || Instance != this)
            return;

        PictureArrived?.Invoke();
        if (IsNewCycle && SceneDictator.IsInGameScene && !InCategoryPack)
            ShowPuzzleProgressPopup();
    }

    /// <summary>Null for a name that is more than a file's.</summary>
    static string? FileOf(string name) => name == "" || name.Contains("..") || name.Any("/\\:\0".Contains)
        ? null
        : Path.Combine(CacheFolder, $"{name}.{FileExtension}");

    static T AnyOf<T>(T[] pool) => pool[RandomSet.SingleInRange(0, pool.Length - 1)];
}
