using System.Collections;
using SkiaSharp;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>Chooses words that weren't played yet, downloads their pictures, and keeps a few levels ready.</summary>
public sealed class ImageQuizDataManager(ImageQuizMinigameManager quiz) : Component
{
    const int INITIAL_LEVELS_TO_BATCH_LOAD = 2, MINIMUM_IMAGE_COUNT_IN_CACHE = 5;
    const int MAX_PER_IMAGE_DOWNLOAD_RETRIES = 1, MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT = 3;
    const string IMAGE_CDN_URL = "/files/mg/iq/";

    readonly List<string> rawLevelDatas = ImageQuizDataParser.LoadData();
    readonly QuizUserData userImageQuiz = QuizUserData.Load();
    readonly List<int> levelsLoadedButUnconsumed = [];

    /// <summary>Raised when a load is over, with whether as many levels came as were wanted.</summary>
    public event Action<bool>? OnDataLoaded;

    /// <summary>The levels whose pictures have arrived. The first one is being played.</summary>
    public Queue<ImageQuizLevelInfo> QuizLevels { get; } = [];

    public bool IsLoading { get; private set; }

    public static string LocalImageStoragePath =>
        Path.Combine(Stage.DataFolder, "cache", MinigameFiles.Key("imgquiz"));

    /// <summary>
    /// The server's folder with the pictures for the player's language. PAIN is one thing in English and another in
    /// French.
    /// </summary>
    static string LanguageFolder => MinigameFiles.Language == "en" ? "" : $"{MinigameFiles.Language}/";

    public void LoadQuizLevels()
    {
        if (IsLoading)
            return;

        IsLoading = true;
        Run(Load(wanted: quiz.MinigameState == GameState.Preparation
            ? INITIAL_LEVELS_TO_BATCH_LOAD
            : Math.Max(1, MINIMUM_IMAGE_COUNT_IN_CACHE - QuizLevels.Count)));
    }

    public void StopLoading()
    {
        StopRoutines();
        IsLoading = false;
    }

    /// <summary>
    /// Removes the level that was played, and loads others. The screen still shows its picture, and disposes of that
    /// later.
    /// </summary>
    public void ConsumeCurrentLevel()
    {
        var id = FindLevelIndexOfWord(QuizLevels.Dequeue().Word);
        levelsLoadedButUnconsumed.Remove(id);
        userImageQuiz.UsedLevels.Add(id);
        LoadQuizLevels();
    }

    public int FindLevelIndexOfWord(string word) =>
        rawLevelDatas.FindIndex(row => row.Equals(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Draws a row that was neither played nor is among the filters. When none is left, all can be played again.
    /// </summary>
    public int GetUniqueLevel(IReadOnlyCollection<int> filters)
    {
        if (userImageQuiz.UsedLevels.Count + filters.Count >= rawLevelDatas.Count)
            userImageQuiz.UsedLevels.Clear();

        var rows = new RandomSet();
        rows.AddIntRange(0, rawLevelDatas.Count - 1);
        foreach (var id in userImageQuiz.UsedLevels.Concat(filters))
            rows.Use(id);
        return rows.Roll();
    }

    IEnumerator Load(int wanted)
    {
        var (loaded, failed) = (0, 0);
        List<int> tried = [.. levelsLoadedButUnconsumed];
        while (loaded < wanted && failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT)
        {
            yield return null; // one picture in each frame
            var id = GetUniqueLevel(tried);
            var word = rawLevelDatas[id].ToLowerInvariant();
            tried.Add(id);

            var picture = ImageLoadingController.GetTexture2D(Path.Combine(LocalImageStoragePath, word));
            for (var attempt = 0; picture == null && attempt <= MAX_PER_IMAGE_DOWNLOAD_RETRIES; attempt++)
                yield return Download(word, arrived => picture = arrived);

            if (picture == null)
            {
                failed++;
                continue;
            }

            loaded++;
            levelsLoadedButUnconsumed.Add(id);
            QuizLevels.Enqueue(new(word.ToUpperInvariant(), Keyboard.KeysAt(quiz.CurrentPlayerLevel), picture));
        }

        IsLoading = false;
        OnDataLoaded?.Invoke(loaded >= wanted);
        if (failed < MAX_IMAGE_FAIL_ATTEMPTS_BEFORE_ABORT && QuizLevels.Count < MINIMUM_IMAGE_COUNT_IN_CACHE)
            LoadQuizLevels();
    }

    /// <param name="arrived">Called with the picture, or with null if no picture came.</param>
    static Wait Download(string word, Action<SKImage?> arrived)
    {
        var isOver = false;
        var address = $"{IMAGE_CDN_URL}{LanguageFolder}{Uri.EscapeDataString(word)}.png";
        RemoteResourcesLoadingController.DownloadItem(address, word, "", LocalImageStoragePath, (_, bytes) =>
        {
            isOver = true;
            arrived(bytes is [_, ..] ? ImageLoadingController.Decode(bytes) : null);
        });
        return Wait.Until(() => isOver);
    }
}
