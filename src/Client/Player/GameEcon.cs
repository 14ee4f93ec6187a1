namespace Glyphora.Client;

/// <summary>The numbers that the game is tuned with.</summary>
public sealed class GameEcon
{
    int levelCurveSwitch = -1;

    public decimal HintCost { get; set; } = 100;

    public decimal HintMEGACost { get; set; } = 300;

    public int LevelCurveSwitch
    {
        get => Math.Max(1, levelCurveSwitch);
        set => levelCurveSwitch = value;
    }

    public void ReadFromKnobs()
    {
    }
}
