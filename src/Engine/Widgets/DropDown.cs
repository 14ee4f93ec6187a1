namespace Glyphora.Engine;

/// <summary>
/// A button that opens a list of choices above everything else. A click beside the list or the back key closes it.
/// </summary>
public sealed class DropDown : Button
{
    const int AboveAll = 1000;

    int choice;
    bool isOpen;

    /// <summary>Raised when the player has chosen.</summary>
    public event Action<int>? Chosen;

    /// <summary>Raised when another choice is set, by the player or by the game.</summary>
    public event Action? Changed;

    /// <summary>An inactive child with a button for each choice, which calls <see cref="Choose"/>.</summary>
    public required SceneObject List { get; init; }

    public int Choice
    {
        get => choice;
        set
        {
            choice = value;
            Changed?.Invoke();
        }
    }

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            if (value == isOpen)
                return;

            isOpen = IsSelected = List.IsOn = value;
            if (value)
            {
                List.GetOrAdd<Raised>().Order = AboveAll;
                Stage.Input.Back.Add(Fold);
            }
            else
                Stage.Input.Back.Remove(Fold);
        }
    }

    /// <summary>Does what a click on a choice does.</summary>
    public void Choose(int index)
    {
        IsOpen = false;
        Choice = index;
        Chosen?.Invoke(index);
    }

    public override void Click()
    {
        IsOpen = !IsOpen;
        base.Click();
    }

    protected internal override void OnUpdate()
    {
        if (IsOpen && Stage.Input.Pointer is { IsDown: true, Over: var over } && over != Object &&
            over?.IsBelow(Object) != true)
            IsOpen = false;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsOpen = false;
    }

    bool Fold()
    {
        IsOpen = false;
        return true;
    }
}
