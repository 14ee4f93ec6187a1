namespace Glyphora.Engine;

/// <summary>A button that stays on. Below a <see cref="ToggleGroup"/> only one is on at a time.</summary>
public class Toggle : Button
{
    bool isOn;

    /// <summary>
    /// Raised when the player has switched this toggle, or another one of its group. Setting <see cref="IsOn"/> doesn't
    /// raise it.
    /// </summary>
    public event Action<bool>? Toggled;

    public bool IsOn
    {
        get => isOn;
        set => IsSelected = isOn = value;
    }

    public override void Click()
    {
        Stage.Input.HearOnce(); // a double click switches once
        var group = Object.FindAbove<ToggleGroup>();
        if (group == null || !isOn || group.MayBeEmpty)
        {
            Switch(!isOn);
            if (isOn)
                group?.SwitchOffOthers(this);
        }

        base.Click();
    }

    internal void Switch(bool on)
    {
        IsOn = on;
        Toggled?.Invoke(on);
    }
}

/// <summary>Lets only one of the toggles below be on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a click on the one that is on switches it off.</summary>
    public bool MayBeEmpty { get; init; }

    public Toggle? Chosen => Object.FindAll<Toggle>().FirstOrDefault(toggle => toggle.IsOn);

    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Object.FindAll<Toggle>(evenInactive: true))
        {
            if (toggle != chosen && toggle.IsOn)
                toggle.Switch(false);
        }
    }
}
