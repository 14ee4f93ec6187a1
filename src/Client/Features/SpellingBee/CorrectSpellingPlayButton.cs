using System.Numerics;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>Tells a button whether a quiz is ready, so that it can lead there instead of to the next level.</summary>
/// <param name="swap">Called with whether a quiz is ready, at once and whenever this may have changed.</param>
public sealed class CorrectSpellingLevelSwap(Action<bool> swap) : Component
{
    protected override void OnEnable()
    {
        Bus.Hear(CorrectSpellingManager.OnCorrectSpellLevelUpdate, OnCorrectSpellLevelUpdate);
        OnCorrectSpellLevelUpdate();
    }

    protected override void OnDisable() =>
        NotificationCenter.DefaultCenter.RemoveObserver(this, CorrectSpellingManager.OnCorrectSpellLevelUpdate);

    void OnCorrectSpellLevelUpdate() => swap(CorrectSpellingManager.Instance?.Available == true);
}

/// <summary>Adds the buttons that start a quiz. The bee hovers at their corner.</summary>
public static class CorrectSpellingPlayButton
{
    /// <summary>Adds a sign that takes the place of the lobby's usual one when a quiz is ready.</summary>
    public static void AddSign(LobbySpot spot)
    {
        var sign = spot.Object.Add(new PlaySign { Text = Texts.Say("spell_bee_upper", "SPELL BEE") });
        sign.Clicked += () => CorrectSpellingManager.Instance?.StartMiniGame(fromLevelComplete: false);
        Perch(spot.Object, size: 200);
        spot.Object.Parent!.Add(new CorrectSpellingLevelSwap(isReady => spot.Object.IsOn = isReady));
    }

    public static SceneObject Perch(SceneObject button, float size)
    {
        var bee = CorrectSpellingBee.Add(button, size).Object;
        bee.Anchor = new(0, 1);
        bee.Position = new Vector2(0.22f, -0.1f) * size;
        return bee;
    }
}
