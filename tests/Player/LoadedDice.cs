namespace Glyphora.Player;

/// <summary>
/// Dice that always fall the same way, for the moment in which a script needs a certain piece or prize.
/// </summary>
/// <param name="share">From 0, the first of all that could be drawn, up to but not including 1.</param>
public sealed class LoadedDice(double share, Random fair) : Random
{
    public static void Load(Engine.Stage stage, double share)
    {
        Unload(stage);
        stage.Dice = new LoadedDice(share, stage.Dice);
    }

    public static void Unload(Engine.Stage stage) => stage.Dice = (stage.Dice as LoadedDice)?.Fair ?? stage.Dice;

    Random Fair => fair;

    public override long NextInt64(long minValue, long maxValue) => minValue + (long)(share * (maxValue - minValue));

    protected override double Sample() => share;
}
