using System.Numerics;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>Follows whether a quiz is ready, for a button that then leads to it instead of the next level.</summary>
/// <param name="swap">Hears whether it is, at once and whenever that may have changed.</param>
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

/// <summary>The buttons that start a quiz. The bee hovers on their corner.</summary>
public static class CorrectSpellingPlayButton
{
    /// <summary>It takes the place of the lobby's sign.</summary>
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
        (bee.Anchor, bee.Position) = (new(0, 1), new Vector2(0.22f, -0.1f) * size);
        return bee;
    }
}
