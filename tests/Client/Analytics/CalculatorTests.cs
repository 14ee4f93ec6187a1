/*
 * Checks the calculators that keep running figures in the settings: a plain total, a mean and two
 * daily averages. Calculators are made anew for nearly every step, so a figure can pass from one
 * step to the next only through what was stored under its key.
 */
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public class CalculatorTests : GameFixture
{
    [Fact]
    public void A_total_is_stored_exactly_and_never_overflows()
    {
        const string key = "aggregate_event_calculator_x";
        static AggregateEventCalculator Total() => new("x");

        Total().Calculate(1234567.891m);
        Assert.Equal($$"""{"name":"{{key}}","aggregate":1234567.891}""", Stage.Settings.GetString(key));

        ExpectErrors($"Won't aggregate {key}");
        // Adding this to 1234567.891 would pass the largest decimal, so the step logs the expected
        // error and leaves the stored total alone. With autoFlush the old total is given up and
        // the new value starts the next one.
        Total().Calculate(decimal.MaxValue);
        Assert.Equal(1234567.891m, Total().Aggregate);
        Total().Calculate(decimal.MaxValue, autoFlush: true);
        Assert.Equal(decimal.MaxValue, Total().Aggregate);
        Total().Flush();
        Assert.Equal(0, Total().Aggregate);
    }

    [Theory]
    [InlineData("rubbish", 6, 1)]
    [InlineData("""{"average":3,"total":2}""", 4, 3)]
    [InlineData("""{"average":3,"total":2147483647}""", 4.5f, 2)]
    public void A_mean_takes_one_more_value(string stored, float mean, int total)
    {
        Stage.Settings.SetString("average_event_calculator_x", stored);

        // Had this stored its result, the next line would count 6 twice and the total would be one
        // too high. The second row gives (3 * 2 + 6) / 3 = 4. In the last row the count can't grow
        // beyond int.MaxValue, so the old mean weighs as one value: (3 + 6) / 2 = 4.5 with a total
        // of 2.
        Assert.Equal(mean, new AverageEventCalculator("x").CalculateCurrent(6));
        new AverageEventCalculator("x").Calculate(6);

        var again = new AverageEventCalculator("x");
        Assert.Equal((mean, total), (again.Average, again.JSONDictionary["total"]));
    }

    [Fact]
    public void Daily_figures_close_after_24_hours()
    {
        // The minutes add up. Minute 1439 still belongs to the first day and minute 1440 opens the
        // second, so the sums are 3 + 1 = 4 and 8 + 2 = 10.
        foreach (var (minutes, value) in new[] { (0, 3), (1439, 1), (1, 8), (60, 2) })
        {
            Today.Now += TimeSpan.FromMinutes(minutes);
            new DailyAverageCalculator("sample").Calculate(value);
            new DailyAverageAggregateCalculator("sum").Calculate(value);
        }

        Assert.Equal(8, new DailyAverageCalculator("sample").Average);
        Assert.Equal((4 + 10) / 2f, new DailyAverageAggregateCalculator("sum").Average);
    }
}
