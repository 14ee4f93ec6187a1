using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

// The picture: how its pieces are chosen, what it pays, and where the next one comes from.
public sealed partial class PuzzleCollectionHandler
{
    public const int Pieces = 9;

    const string NamePlaceholder = "REPLACEME", FileExtension = "png";
    const string ShippedName = "academy", ShippedResource = "game/Glyphora/Events/PuzzleCollection/academy";

    readonly HashSet<string> downloading = [];

    /// <summary>Raised when the file of a picture has arrived.</summary>
    public event Action? PictureArrived;

    /// <summary>Whether the player has just collected a reward, and hasn't seen the next picture yet.</summary>
    public bool IsStartingAnotherPuzzle { get; set; }

    public int CollectedPiecesCount => CurrentPuzzleProgress.Count(entry => entry == 1);

    public int CoinReward => Math.Min(BaseCoinReward + DuplicatePieceTotalCoin, MaxReward);

    static string CacheFolder => Path.Combine(Stage.DataFolder, "cache");

    public bool Has(int piece) => CurrentPuzzleProgress[piece] == 1;

    /// <summary>
    /// Chooses a piece by chance. The more pieces the picture has, the more likely is a duplicate. But there are no
    /// duplicates when they couldn't add any coins.
    /// </summary>
    public int GetRandomPieceIndex(bool isFirstRoll)
    {
        var pools = Enumerable.Range(0, Pieces).ToLookup(Has);
        int[] duplicates = [.. pools[true].Where(piece => isFirstRoll || piece != RolledPiece)];
        var chance = isFirstRoll ? (float)duplicates.Length / Pieces : RerollDuplicateChance;
        var isDuplicate = RandomSet.SingleInRange(1, 100) <= (int)(chance * 100) && CoinReward != MaxReward;
        return AnyOf(isDuplicate && duplicates.Length > 0 || !pools[false].Any() ? duplicates : [.. pools[false]]);
    }

    /// <summary>Takes coins to replace a duplicate by another piece, in one save.</summary>
    /// <returns>False if the player has too few coins, the piece is no duplicate, or the event is over.</returns>
    public bool Reroll()
    {
        if (IsEventExpired || RolledPiece is not { } piece || !Has(piece) ||
            RerollCost > 0 && !CurrencyController.DebitBalance(RerollCost, "Puzzle Piece Reroll"))
            return false;

        RolledPiece = GetRandomPieceIndex(isFirstRoll: false);
        return true;
    }

    /// <summary>
    /// Keeps the chosen piece. If it is new, it goes into the picture; if not, it adds to the reward.
    /// </summary>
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
        CurrentPuzzleProgress = progress;
        NewPuzzlePieces = [.. NewPuzzlePieces, piece];
        EarnedPuzzlePiece = true;
        if (IsRewardReadyToCollect())
            HandleCurrentPuzzleSolved();
    }

    public void HandleCurrentPuzzleSolved()
    {
        CurrentPuzzleProgress = [.. Enumerable.Repeat(1, Pieces)];
        LastPuzzleName = CurrentPuzzleName;
        IsReadyToReward = true;
    }

    /// <summary>
    /// Pays the finished picture and what its duplicates have added, and begins the next one, in one save.
    /// </summary>
    /// <returns>The coins that were paid; null if there is no reward to collect.</returns>
    public int? CollectReward()
    {
        if (!IsReadyToReward || RewardType != GameEventRewardType.Coins)
            return null;

        var coins = CoinReward;
        CurrencyController.CreditBeforeShow(coins, "Puzzle Collect Reward");
        DuplicatePieceTotalCoin = 0;
        MarkRewarded();
        SetNextPuzzle();
        UpdateProgress();
        return coins;
    }

    public void PayWaitingPrize()
    {
        KeepRolledPiece();
        CollectReward();
    }

    public bool Remembers(GameEventV2 run) => PuzzleCollectionEventServerTimeStamp == $"{run.ServerTimestamp}";

    public void MarkRewarded() => IsReadyToReward = false;

    public void SetNextPuzzle()
    {
        CompletedPuzzles = [.. CompletedPuzzles, CurrentPuzzleName];
        if (IsPuzzlePoolDepleted())
            CompletedPuzzles = [];
        BeginNewPuzzle();
        LifetimePuzzlesCompleted++;
        NewPuzzlePieces = [];
    }

    /// <summary>
    /// Loads a picture, which the caller has to dispose of. It is decoded when it is drawn. If its file is missing, it
    /// is requested again, and the result is null.
    /// </summary>
    public SKImage? LoadPicture(string name)
    {
        var file = name == ShippedName ? Assets.Find(ShippedResource) : FileOf(name);
        var picture = File.Exists(file) ? SKImage.FromEncodedData(File.ReadAllBytes(file)) : null;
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
    /// Chooses the piece that a level has brought. If a reward still waits, there is no picture for another piece.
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
        {
            MainController.Instance?.HasIntroduced = true;
            ShowPuzzleProgressPopup();
        }
    }

    /// <summary>The path of a picture's file; null if the name isn't that of a file.</summary>
    static string? FileOf(string name) => name == "" || name.Contains("..") || name.Any("/\\:\0".Contains)
        ? null
        : Path.Combine(CacheFolder, $"{name}.{FileExtension}");

    static T AnyOf<T>(T[] pool) => pool[RandomSet.SingleInRange(0, pool.Length - 1)];
}
