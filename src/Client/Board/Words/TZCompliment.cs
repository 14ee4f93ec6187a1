/*
 * Flashes a random word of praise with one scene object, which is built switched off and reused
 * for each praise. Whether that object is on decides if a new request is shown or dropped.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A word of praise that flashes above the board.</summary>
public sealed class TZCompliment : Component
{
    static readonly (string Key, string Text)[] Words =
    [
        ("amazing_upper_ex", "AMAZING!"), ("fantastic_upper_ex", "FANTASTIC!"), ("sweet_upper_ex", "SWEET!"),
        ("whoa_upper_ex", "WHOA!"), ("incredible_upper_ex", "INCREDIBLE!"), ("spectacular_upper_ex", "SPECTACULAR!"),
        ("wow_upper_ex", "WOW!"), ("super_upper_ex", "SUPER!"), ("great_upper_ex", "GREAT!"),
        ("awesome_upper_ex", "AWESOME!"),
    ];

    const float Height = 84;

    readonly SceneObject word;
    readonly Label label;

    public TZCompliment(SceneObject place)
    {
        word = new("Compliment", place, active: false);
        label = word.Add(new Label("", TextStyles.Prize(Height)) { Wraps = false });
        place.Add(new Momentary(Moment.Compliment, word));
    }

    /// <summary>Whether the last praise has gone.</summary>
    public bool IsAvailable => !word.IsOn;

    public float Width => word.Width;

    public void ShowRandom()
    {
        if (!IsAvailable)
            return;

        var (key, text) = Words[Stage.Dice.Next(Words.Length)];
        label.Text = Texts.Say(key, text);
        // Measured after the text is set, so the width that callers read belongs to the latest
        // praise.
        word.Size = new(label.PreferredWidth, Height);
        word.IsOn = true;
        // The previous flash ended faded to 0, so the word must be made opaque again before it
        // grows.
        word.Fade(1, 0);
        // Runs for 0.3 + 0.5 + 0.3 = 1.1 seconds, as the last growth and the fade share their
        // time. Switching off at the end lets the next praise in.
        word.Sequence()
            .Append(word.Grow(1, 0.3f, Ease.OutBack, from: 0.3f))
            .Wait(0.5f)
            .Append(word.Grow(1.15f, 0.3f))
            .Join(word.Fade(0, 0.3f))
            .Then(() => word.IsOn = false);
    }
}
