using Glyphora.Debug;

namespace Glyphora.Client.Tests;

/// <summary>How a page's members become options.</summary>
public sealed class OptionTests : GameFixture
{
    readonly Sample page = new();
    readonly DebugPanel panel;

    public OptionTests() => panel = new SceneObject("Panel").Add<DebugPanel>();

    string? Notice => DebugMessageDisplay.InstanceExists ? DebugMessageDisplay.Instance.Text : null;

    [Fact]
    public void A_page_shows_its_public_members_by_order_and_then_as_they_are_declared() => Assert.Equal(
        ["First Action", "Answer Value", "Name Text", "Count Number", "Flies Switch", "Fails Action", "Absent Value",
            "Last Action"],
        page.Options.Select(option => $"{option.Label} {option.Kind}"));

    [Theory]
    [InlineData("Count", "7", "7", null)]
    [InlineData("Count", "1000", "9", null)] // kept within its range
    [InlineData("Count", "many", "3", "\"many\" is no number.")]
    [InlineData("Count", "NaN", "3", "\"NaN\" is no number.")]
    [InlineData("Name", "<b>Bo</b>", "<b>Bo</b>", null)]
    [InlineData("Name", "", "Ann", "Nobody is called nothing.")]
    [InlineData("Flies", "true", "True", null)]
    [InlineData("Flies", "perhaps", "False", "\"perhaps\" is no switch.")]
    public void An_entry_is_taken_or_refused_with_a_notice(string name, string entry, string after, string? notice)
    {
        var option = page.Options.Single(option => option.Name == name);
        panel.Use(option, entry);
        Assert.Equal((after, notice), (option.Text, Notice));
    }

    [Fact]
    public void An_option_that_fails_is_told_and_logged_and_the_next_one_works()
    {
        ExpectErrors("on purpose");
        panel.Use(page.Options.Single(option => option.Name == "Fails"));
        Assert.Equal("on purpose", Notice);
        panel.Use(page.Options.Single(option => option.Name == "PressLast"));
        Assert.True(page.Flies);
    }

    [Fact]
    public void A_field_that_was_only_looked_at_takes_nothing_back()
    {
        panel.TogglePin(page.Options.Single(option => option.Name == "Count"));
        var field = Stage.Current.Scenes.FindAll<TextField>().Single();
        page.Count = 8; // the game goes on behind it

        field.Focus();
        Stage.Input.Focus = null;
        Assert.Equal((8, "8"), (page.Count, field.Text));

        field.Focus();
        field.Text = "5";
        Stage.Input.Focus = null;
        Assert.Equal((5, "5"), (page.Count, field.Text));
    }

    [Fact]
    public void A_change_told_to_a_page_that_nobody_opened_makes_none()
    {
        SROptions_Ads.NotifyPropertyChanged("Anything");
        Assert.Null(OptionPages.FindMade<SROptions_Ads>());
    }

    [Page("Sample")]
    sealed class Sample : OptionPage
    {
        string name = "Ann";

        [Option("", "Last", 5)]
        public void PressLast() => Flies = true;

        public int Answer => 42;

        public string Name
        {
            get => name;
            set => name = value != "" ? value : throw new FormatException("Nobody is called nothing.");
        }

        [Option(Least = 0, Most = 9)]
        public int Count { get; set; } = 3;

        public bool Flies { get; set; }

        public void Fails() => throw new InvalidOperationException("on purpose");

        public string? Absent => null;

        [Option("", "First", -1)]
        public void PressFirst()
        {
        }

        public void Internal(int number) => Count = number;
    }
}
