namespace Glyphora.Client;

/// <summary>Does its work once in a number of frames.</summary>
public class FrameSkipper : Component
{
    int frames;

    public int FramesToSkip { get; set; } = 30;

    public bool DisableSkip { get; set; }

    /// <summary>Called after <see cref="UpdateLogic"/>, for owners that need no class of their own.</summary>
    public Action? Logic { get; set; }

    protected virtual void UpdateLogic()
    {
    }

    protected override void OnUpdate()
    {
        if (DisableSkip)
            return;

        if (frames >= FramesToSkip)
        {
            UpdateLogic();
            Logic?.Invoke();
            frames = 0;
        }

        frames++;
    }
}
