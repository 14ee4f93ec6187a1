namespace Glyphora.Client;

/// <summary>Lets the player in, or keeps all touches and keys away.</summary>
public static class UUI_EventsController
{
    public static void EnableInputs() => Stage.Current.Input.IsEnabled = true;

    public static void DisableInputs() => Stage.Current.Input.IsEnabled = false;
}
