/*
 * Keeps a stock of questions by id, and fetches what the next quiz lacks.
 * CheckDownLoadQuestionsData requests questions from the first missing id on; the reply is checked
 * and stored, and a picture is requested for each new question. When a picture has arrived,
 * TellUpdate lets listeners ask GetLevelData again, which hands out a quiz only when it is
 * complete. The stock belongs to one language and is emptied when the player changes it.
 * LoadQuestions and SaveQuestions carry both over to the next run.
 */
using SkiaSharp;

namespace Glyphora.Client.Features.SpellingBee;

/// <param name="ImgLink">The picture's name in the product's folder on the server, with or without that folder.</param>
public sealed record CorrectSpellingQuestionData(int ID, string ImgLink, string CorrectAnswer, string[] WrongAnswers)
{
    public string GetImgName() => ImgLink.Replace(App.GetBehavior().MetaGameBehavior.RemoteAssetsURL, "");

    public SKImage? GetImg() => CorrectSpellingManager.Instance?.GetQuestionPicture(this);

    /// <summary>
    /// Whether the question has all its answers, and a picture whose name can't lead out of the pictures' folder.
    /// </summary>
    internal bool IsSound() => this is { CorrectAnswer.Length: > 0, WrongAnswers: [{ }, { }, { }], ImgLink: { } } &&
        GetImgName() is [not '.', ..] name && name.IndexOfAny(['/', '\\', ':']) < 0;
}

// The questions that the server has sent and that weren't asked yet, and their pictures.
public sealed partial class CorrectSpellingManager
{
    const string QuestionsKey = "CorrectSpellingQuestionsDataDic", LanguageKey = "CorrectSpellingLanguage";

    /// <summary>
    /// Ids of the questions whose pictures are on their way, so that repeated calls don't request
    /// them twice.
    /// </summary>
    readonly HashSet<int> loadingTexture = [];
    Dictionary<int, CorrectSpellingQuestionData> questionsDataDic = [];
    string language = "";
    /// <summary>
    /// True while a request for questions is running; there is one at a time.
    /// </summary>
    bool isDownLoadQuestionsData;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Evaluated anew at each use. With an index of 5 and 4 questions per quiz, the ids are 5, 6, 7
    /// and 8, so a quiz needs ids without gaps.
    /// </summary>
    IEnumerable<int> NextIds => Enumerable.Range(CurrentQuestionIndex, QuestionPerLevel);

    /// <summary>The next quiz; null as long as any of its questions or pictures is missing.</summary>
    public CorrectSpellingLevelData? GetLevelData()
    {
        // Has to come first: it ensures that the lookups by id below find their questions.
        if (!CheckDownLoadQuestionsData())
            return null;

        // A running quiz keeps its questions, even if the settings change how many there are.
        // Otherwise the list is made anew at each call.
        if (!IsPlaying || CurrentLevelData.Questions.Count == 0)
            CurrentLevelData.Questions = [.. NextIds.Select(id => questionsDataDic[id])];
        // Counts rather than stopping at the first gap, because GetQuestionPicture also requests
        // what is missing, and so all pictures are requested in one go.
        var missing = CurrentLevelData.Questions.Count(question => GetQuestionPicture(question) == null);
        return missing == 0 ? CurrentLevelData : null;
    }

    /// <summary>Whether the questions of the next quiz are here. If not, they are requested.</summary>
    public bool CheckDownLoadQuestionsData()
    {
        if (language != Meta.GetCurrentLanguage())
        {
            // Forget removes entries from the dictionary, so this walks over a copy.
            questionsDataDic.Values.ToList().ForEach(Forget);
            language = Meta.GetCurrentLanguage();
        }

        // With ids 5 to 8 needed and 7 and 8 missing, first is 7. An empty list means that nothing
        // is missing.
        if (NextIds.Where(id => !questionsDataDic.ContainsKey(id)).ToList() is not [var first, ..])
            return true;

        DownLoadQuestionsData(first);
        return false;
    }

    public SKImage? GetQuestionPicture(CorrectSpellingQuestionData question)
    {
        var name = question.GetImgName();
        // Looks only in the local store and never waits. A picture that can't be loaded from there
        // is requested again.
        var picture = ImageRequest.ImageInLocal(name) ? ImageRequest.LoadLocally(name) : null;
        if (picture == null)
            DownLoadQuestionImage(question);
        return picture;
    }

    void DownLoadQuestionsData(int startQuestionIndex)
    {
        if (isDownLoadQuestionsData)
            return;

        isDownLoadQuestionsData = true;
        // Remembers the language of the request, since the player may change it before the reply
        // comes. Such a reply is dropped and the questions are requested anew.
        var askedIn = language;
        var query = new Dictionary<string, object?>
        {
            ["question"] = startQuestionIndex, ["v"] = 1, ["type"] = "spelling_bee",
        };
        App.NetworkManager.DoGet("/api/minigames", timeout: 20, getParams: query, onComplete: (_, reply) =>
        {
            // Cleared before anything else, or the new request below would be turned away.
            isDownLoadQuestionsData = false;
            if (askedIn == Meta.GetCurrentLanguage())
                OnNextQuestionsDataLoaded(new(reply));
            else
                CheckDownLoadQuestionsData();
        });
    }

    void OnNextQuestionsDataLoaded(JsonDictionary reply)
    {
        // A missing value counts as a failure too. Nothing is repeated here; the next call of
        // CheckDownLoadQuestionsData tries again.
        if (reply.Data.GetValueOrDefault("success") is not true)
        {
            Log.Note("Data is null");
            return;
        }

        foreach (var element in reply.GetList("questions") ?? [])
        {
            // A faulty question is skipped and the others are still taken. One whose id is already
            // in stock is ignored.
            if (Read(new(element as Dictionary<string, object?>)) is not { } question)
                Log.Warning($"The bee can't ask {Json.Write(element)}");
            else if (questionsDataDic.TryAdd(question.ID, question))
                DownLoadQuestionImage(question);
        }


        static CorrectSpellingQuestionData? Read(JsonDictionary from) =>
            int.TryParse(from.GetSafeString("id", "0"), out var id) &&
            new CorrectSpellingQuestionData(id, from.GetSafeString("img"), from.GetSafeString("ca"),
                [from.GetSafeString("wa1"), from.GetSafeString("wa2"), from.GetSafeString("wa3")]) is var question &&
            question.IsSound()
                ? question
                : null;
    }

    /// <summary>
    /// Downloads the picture of a question. A failure isn't announced, because whoever hears of it would request it
    /// again at once, without end.
    /// </summary>
    void DownLoadQuestionImage(CorrectSpellingQuestionData question)
    {
        // The order matters: Add marks the picture as loading, which must not happen for a
        // question that has left the stock.
        if (!questionsDataDic.ContainsKey(question.ID) || !loadingTexture.Add(question.ID))
            return;

        QueuedResourceDownloader.Instance.DownloadAsset(question.GetImgName(), Meta.RemoteAssetsURL, (name, picture) =>
        {
            // Removed after a failure as well, so that a later call can try again.
            loadingTexture.Remove(question.ID);
            if (picture != null && ImageRequest.ImageInLocal(name))
                TellUpdate();
        });
    }

    void Forget(CorrectSpellingQuestionData question)
    {
        questionsDataDic.Remove(question.ID);
        if (ImageRequest.ImageInLocal(question.GetImgName()))
            Log.Try(() => ImageRequest.DeleteLocalAsset(question.GetImgName()), "A picture of the bee stays");
    }

    void LoadQuestions()
    {
        var text = Stage.Settings.GetString(QuestionsKey, "{}");
        var stored = Json.Read<Dictionary<int, CorrectSpellingQuestionData?>>(text);
        // Stored entries pass the same check as those from the server, and null ones are dropped.
        questionsDataDic = (stored ?? []).Where(entry => entry.Value?.IsSound() == true)
            .ToDictionary(entry => entry.Key, entry => entry.Value!);
        language = Stage.Settings.GetString(LanguageKey);
    }

    void SaveQuestions()
    {
        Stage.Settings.SetString(QuestionsKey, Json.Write(questionsDataDic));
        Stage.Settings.SetString(LanguageKey, language);
    }

    /// <summary>Repeats what has failed, since the server answers again.</summary>
    void OnServerSync()
    {
        // The questions are checked before IsDue, so that missing ones are requested even on a
        // level without a quiz.
        if (!IsPlaying && CheckDownLoadQuestionsData() && IsDue())
            TellUpdate();
    }

    void OnLocalize()
    {
        // Comes before the message, so that listeners no longer find a quiz in the old language.
        CheckDownLoadQuestionsData();
        TellUpdate();
    }
}
