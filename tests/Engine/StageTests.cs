namespace Glyphora.Engine.Tests;

public class StageTests
{
    sealed class Counter
    {
        public int Count;
    }

    [Fact]
    public void A_new_game_starts_with_nothing_of_the_last()
    {
        _ = new Stage();
        Stage.One<Counter>().Count++;
        Assert.Equal(1, Stage.One<Counter>().Count);

        _ = new Stage();
        Assert.Equal(0, Stage.One<Counter>().Count);
    }
}
