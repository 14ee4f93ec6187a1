namespace Glyphora.Client;

/// <summary>
/// A part of the application that is told when the game starts, when the server answers, and when the game pauses and
/// continues.
/// </summary>
public abstract class AppComponent
{
    /// <summary>Whether <see cref="InitializeOnMainThread"/> is called.</summary>
    public virtual bool RunInMainThread => false;

    /// <summary>
    /// Starts the component. The components start one after the other, a few frames apart, while the splash is shown.
    /// </summary>
    public virtual void InitializeOnMainThread()
    {
    }

    /// <summary>Called for the first data from the server in this run.</summary>
    public virtual void OnInitialServerUpdate()
    {
    }

    /// <summary>Called for all later data from the server.</summary>
    public virtual void OnServerUpdate()
    {
    }

    public virtual void OnApplicationPause(bool pauseStatus)
    {
    }
}
