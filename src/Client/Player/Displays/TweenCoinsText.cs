namespace Glyphora.Client;

/// <summary>A number that counts up and down.</summary>
public sealed class TweenCoinsText(Label label) : Component
{
    Tween? tween;

    /// <summary>The number as it is shown now.</summary>
    public decimal CurrentTextValue { get; private set; }

    public bool UsingDecimal { get; set; }

    /// <summary>Whether large numbers are shortened, as in "12.5K".</summary>
    public bool IsShort { get; init; }

    public bool IsTweening => tween is { IsOver: false };

    public void Set(decimal value)
    {
        HaltImmediate();
        Show(value);
    }

    public void CountUp(decimal end, float seconds)
    {
        if (end == CurrentTextValue)
            return;

        HaltImmediate();
        tween = Object.Count(CurrentTextValue, end, seconds, Show);
    }

    public void HaltImmediate() => tween?.Stop();

    /// <summary>Shows the final number at once when the label is hidden.</summary>
    protected override void OnDisable()
    {
        if (IsTweening)
            tween!.Finish();
    }

    void Show(decimal value)
    {
        CurrentTextValue = value;
        label.Text = GetFormattedText(value);
    }

    string GetFormattedText(decimal value)
    {
        if (IsShort)
            return NumberAbbreviation.GetNumber(Math.Round(value));

        var econ = App.GetGameEcon();
        return value.ToString(UsingDecimal ? econ.NumberFormatDecimal : econ.NumberFormatInt, Localization.Numbers);
    }
}
