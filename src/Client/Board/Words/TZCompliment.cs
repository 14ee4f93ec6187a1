using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// A word of praise that flashes above the board. It gives way to a bubble that has something to tell.
/// </summary>
public sealed class TZCompliment(SceneObject place) : Component
{
    static readonly (string Key, string Text)[] Words =
    [
        ("amazing_upper_ex", "AMAZING!"), ("fantastic_upper_ex", "FANTASTIC!"), ("sweet_upper_ex", "SWEET!"),
        ("whoa_upper_ex", "WHOA!"), ("incredible_upper_ex", "INCREDIBLE!"), ("spectacular_upper_ex", "SPECTACULAR!"),
        ("wow_upper_ex", "WOW!"), ("super_upper_ex", "SUPER!"), ("great_upper_ex", "GREAT!"),
        ("awesome_upper_ex", "AWESOME!"),
    ];

    readonly SceneObject word = new("Compliment", place, active: false) { Size = GoldenApplesFeedbackWord.WordRoom };
    Label? label;

    /// <summary>Whether the last praise has gone.</summary>
    public bool IsAvailable => Enabled && !word.IsOn;

    public void ShowRandom()
    {
        if (!IsAvailable)
            return;

        var (key, text) = Words[Stage.Dice.Next(Words.Length)];
        label ??= word.Add(new Label("", TextStyles.Prize(84)) { Wraps = false });
        label.Text = Texts.Say(key, text);
        word.IsOn = true;
        word.Fade(1, 0);
        word.Sequence()
            .Append(word.Grow(1, 0.3f, Ease.OutBack, from: 0.3f))
            .Wait(0.5f)
            .Append(word.Grow(1.15f, 0.3f))
            .Join(word.Fade(0, 0.3f))
            .Then(() => word.IsOn = false);
    }
    protected override void OnUpdate()
    {
        if (!word.IsOn || !Stage.Scenes.FindAll<SpeechBubble>().Any(LiesOverPraise))
            return;

        word.StopTweens();
        word.IsOn = false;
    }

    bool LiesOverPraise(SpeechBubble bubble)
    {
        var apart = Vector2.Abs(word.PositionOn(bubble.Object) - word.Position);
        var reach = (new Vector2(label!.PreferredWidth, word.Height) + bubble.Object.Size) / 2;
        return apart.X < reach.X && apart.Y < reach.Y;
    }
}
