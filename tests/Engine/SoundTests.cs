/*
 * Plays sounds through the static Sound class on a stage with a HeadlessHost, whose Heard list
 * names what was started. In that list a number after a plus is the step a repeated sound has
 * climbed to, and one after a dot is the take. Time moves only in Pass, so a test sets the gaps
 * between sounds in frames.
 */
namespace Glyphora.Engine.Tests;

public class SoundTests
{
    readonly HeadlessHost host = new();
    readonly Stage stage;

    public SoundTests() => stage = new(host);

    void Pass(double seconds)
    {
        // Whole frames only: 0.1 seconds make 6, and 0.06 make 3.6, rounded to 4.
        for (var frames = Math.Round(seconds * 60); frames > 0; frames--)
            stage.Frame(1 / 60.0);
    }

    [Fact]
    public void A_repeated_sound_climbs_and_comes_down_after_a_pause()
    {
        for (var i = 0; i < 8; i++)
        {
            Sound.Play("Dig");
            Pass(0.1);
        }

        // With the last 0.1 this makes a pause of 0.7 seconds, after which the climb starts again
        // at 1. The lower case name finds the same sound.
        Pass(0.6);
        Sound.Play("dig");
        Assert.Equal(["Dig+1", "Dig+2", "Dig+3", "Dig+4", "Dig+5", "Dig+4", "Dig+5", "Dig+4", "Dig+1"], host.Heard);
    }

    [Fact]
    public void Takes_are_asked_for_by_number_or_drawn()
    {
        Sound.Play("LetterSelect", take: 12);
        Assert.Equal(["LetterSelect.12"], host.Heard);
        // There is no take 13: it is over at once and leaves nothing in Heard, as the list after
        // Skip(1) shows.
        Assert.True(Sound.Play("LetterSelect", take: 13).IsOver);

        for (var i = 0; i < 100; i++)
        {
            Sound.Play("match");
            Pass(0.1);
        }

        Assert.Equal(["match.1", "match.2", "match.3"], host.Heard.Skip(1).Distinct().Order());
    }

    [Fact]
    public void In_one_frame_a_sound_is_heard_once_and_takes_follow_each_other()
    {
        for (var i = 0; i < 4; i++)
            Sound.Play("Back");
        for (var i = 0; i < 3; i++)
            Sound.Play("Dig");
        Assert.Equal(["Back", "Dig+1"], host.Heard);

        Pass(0.06);
        Assert.Equal(["Back", "Dig+1", "Dig+2"], host.Heard);
        Pass(0.06);
        Assert.Equal(["Back", "Dig+1", "Dig+2", "Dig+3"], host.Heard);

        for (var i = 0; i < 100; i++) // a heap of coins isn't louder than a handful
            Sound.Play("Dig");
        // Of the hundred two are heard, and the rest of the second brings no more.
        Pass(1);
        Assert.Equal(["Dig+4", "Dig+5"], host.Heard.Skip(4));
    }

    [Fact]
    public void A_missing_sound_is_told_once_and_is_over_at_once()
    {
        var told = new List<string>();
        Log.Written += (_, text, _) => told.Add(text);
        Assert.True(Sound.Play("Nothing").IsOver);
        Assert.True(Sound.Play("Nothing").IsOver);
        Assert.Equal(["There is no sound \"Nothing\"."], told);
    }

    [Fact]
    public void Effects_end_by_themselves_and_music_goes_on()
    {
        var word = Sound.Play("WordFound");
        var music = Sound.Music.Play("Menu", loops: true);
        Pass(0.2);
        Assert.False(word.IsOver);

        Pass(100);
        Assert.True(word.IsOver);
        Assert.False(Sound.Effects.IsPlaying);
        Assert.False(music.IsOver);
    }

    [Fact]
    public void A_fade_ends_in_time_and_silence_ends_the_sound()
    {
        var music = Sound.Music.Play("Menu", volume: 0, loops: true);
        music.Fade(0.8f, seconds: 1);
        Pass(0.5);
        // Half of the way to 0.8. The tolerance is a little more than one frame, which adds 0.8 /
        // 60 = 0.013.
        Assert.Equal(0.4f, music.Volume, 0.02f);
        Pass(0.6);
        Assert.Equal(0.8f, music.Volume);

        music.FadeOut(seconds: 1);
        Pass(0.9);
        Assert.False(music.IsOver);
        Pass(0.2);
        Assert.True(music.IsOver);
        Assert.False(Sound.Music.IsPlaying);
    }
}
