using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A word of praise that appears above the wheel as soon as its place is free.</summary>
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
    Routine? showing;

    /// <summary>Whether the place is still taken by the spelled word or the praise for its streak.</summary>
    public Func<bool> IsPlaceTaken { get; set; } = () => false;

    /// <summary>Whether the last praise has gone.</summary>
    public bool IsAvailable => Enabled && showing is not { IsOver: false };

    /// <summary>The width of the praise; 0 while it isn't shown.</summary>
    public float Width => word.IsOn ? Math.Min(label!.PreferredWidth, word.Width) : 0;

    public void ShowRandom()
    {
        if (IsAvailable)
            showing = Run(Show(Words[Stage.Dice.Next(Words.Length)]));
    }

    protected override void OnCreate() =>
        Bus.Hear(Notifications.OnFadeInBegin, OnFadeInBegin);

    /// <summary>Called when the player spells on, because the next word needs the room.</summary>
    void OnFadeInBegin()
    {
        showing?.Stop();
        word.StopTweens();
        word.IsOn = false;
    }

    IEnumerator Show((string Key, string Text) praise)
    {
        yield return Wait.While(IsPlaceTaken);
        if (MainController.Instance?.IsGameComplete == true)
            yield break; // the player has hurried on

        label ??= word.Add(new Label("", TextStyles.Prize(84)) { Wraps = false });
        label.Text = Texts.Say(praise.Key, praise.Text);
        word.IsOn = true;
        word.Scale = new(0.3f);
        word.Fade(1, 0);
        yield return word.Grow(1, 0.3f, Ease.OutBack);
        yield return Wait.Seconds(0.5);
        word.Grow(1.15f, 0.3f);
        yield return word.Fade(0, 0.3f);
        word.IsOn = false;
    }
}
