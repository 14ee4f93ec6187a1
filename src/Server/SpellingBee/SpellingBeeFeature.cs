/*
 * Serves spelling questions in batches of 12, starting from the number the game asks for. Each
 * language's list is read once and kept; Find maps any question number onto it, so no state is
 * kept per player.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;

namespace Glyphora.Server.SpellingBee;

/// <param name="Picture">A bare file name: an address that the game stores would go stale.</param>
sealed record Question(string Picture, string Word, string[] Wrong);

/// <summary>The bee's questions, in the caller's language. They never end: each round has another order.</summary>
static class SpellingBeeFeature
{
    const int Batch = 12;

    public static void Plug(Backend server)
    {
        // A null is kept too, so a language found to have no questions stays refused while the
        // server runs.
        var byLanguage = new ConcurrentDictionary<string, Question[]?>();
        server.Routes.MapGet("/api/minigames", (Caller caller, int question, string type) =>
        {
            // The upper bound keeps the batch's last number within an int.
            if (type != "spelling_bee" || question is < 1 or > int.MaxValue - Batch)
                throw Wrong.Request("The type must be spelling_bee, and questions are counted from 1");

            var all = byLanguage.GetOrAdd(caller.Language, language =>
                Built.Read<Question[]>($"game/features/spelling-bee/questions-{language}.json"));
            if (all == null)
                throw Wrong.Request("There are no questions in this language");

            var questions = Enumerable.Range(question, Batch).Select(id => Describe(id, Find(all, id)));
            return Reply.Success(new() { ["questions"] = new JsonArray([.. questions]) });
        });
    }

    static Question Find(Question[] all, int id)
    {
        // Of 50 questions, id 50 is round 0, place 49, and id 51 is round 1, place 0.
        var (round, place) = Math.DivRem(id - 1, all.Length);
        // The round is the seed, so an id gives the same question in every request. The copy keeps
        // the shared list in its order.
        if (round > 0)
            new Random(round).Shuffle(all = [.. all]);
        return all[place];
    }

    /// <summary>
    /// Needs at least three wrong answers; further ones are left out.
    /// </summary>
    static JsonObject Describe(int id, Question question) => new()
    {
        ["id"] = id,
        ["ca"] = question.Word,
        ["wa1"] = question.Wrong[0],
        ["wa2"] = question.Wrong[1],
        ["wa3"] = question.Wrong[2],
        ["img"] = question.Picture,
    };
}
