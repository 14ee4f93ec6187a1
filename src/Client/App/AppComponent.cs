namespace Glyphora.Client;

/// <summary>
/// A part of the application that is told when the game starts, hears from the server, pauses and goes on.
/// </summary>
public abstract class AppComponent
{
    /// <summary>Whether it takes part in the start.</summary>
    public virtual bool RunInMainThread => false;

    /// <summary>The start. One comes after the other, a few frames apart, while the splash is shown.</summary>
    public virtual void InitializeOnMainThread()
    {
    }

    /// <summary>The first data from the server in this run.</summary>
    public virtual void OnInitialServerUpdate()
    {
    }

    /// <summary>All later data from the server.</summary>
    public virtual void OnServerUpdate()
    {
    }

    public virtual void OnApplicationPause(bool pauseStatus)
    {
    }
}
