/*
 * Tests the audio controller: its sounds, its music and the switches that turn them off, along
 * with the sparks that leave the scene by themselves. Each test gets a controller on a scene
 * object of its own and moves time on with Seconds or Frames, since music fades and effects end as
 * the game's time passes. Music gives the current type and track as one text, such as "Menu 0", so
 * that both are compared at once.
 */
namespace Glyphora.Client.Tests;

public class AudioTests : GameFixture
{
    readonly TZAudioController audio;

    public AudioTests() => audio = new SceneObject("Audio").Add<TZAudioController>();

    string Music => $"{audio.Music.CurrentType} {audio.Music.CurrentTrack}";

    [Fact]
    public void Every_named_sound_is_there()
    {
        string[] others =
        [
            "Break", "Challenge Complete", "CoinBanked1", "DailyChallengeStreak", "Dig", "GoldenApplesFly",
            "GoldenApplesStreak", "HintPulse", "JigsawCollectPiece", "JigsawComplete", "JigsawIncomplete",
            "JigsawPieceReveal", "LetterSelect", "LightningSoundEffect", "MegaHintPulse", "MysteryGiftOpen",
            "OpenGift", "PiggyBankBreak", "Plop", "Progress Update", "ProgressBar1", "ProgressEndOpenReward",
            "ReelStop", "SelectGift", "SpellBeeBeeFlyOut", "SpellBeeBeeGoestoHive", "SpellBeeCorrectSpelling",
            "SpellBeeHiveEnlarge", "SpellBeeHoneyExplosion", "SpellBeeTimerCountdown", "SpellBeeWrongAnswer",
            "RiroRuzoWin", "TournamentFirstTimeEnter", "TournamentOnChestClicked", "TournamentOnCollect",
            "TournamentOnRankChanged", "TournamentStartPopUp", "UnwrapGift", "WildWordProgress", "WordStarredSuccess",
            "bomb", "match",
        ];
        // Sounds are found by their names, so the names of the enum members must match as well. A
        // name with no takes would have nothing to play.
        var names = others.Concat(Enum.GetNames<GeneralClip>()).Concat(Enum.GetNames<ButtonClip>());
        Assert.DoesNotContain(names, name => Stage.Sounds.CountTakes(name) == 0);
    }

    [Fact]
    public void Who_switches_sound_off_has_no_music_either_and_both_are_remembered()
    {
        var row = new SceneObject("Settings");
        var sound = Switch<TZToggleSoundToggle>(row);
        var music = Switch<TZToggleMusicToggle>(row);
        audio.Music.Play(MusicType.Menu, 0);
        Seconds(0.1);
        Assert.True(sound.IsOn && music.IsOn && audio.IsMusicPlaying());

        sound.Click();
        // Switching sound off takes the music along, and the other switch has to show that too.
        Assert.False(audio.IsSoundEnabled() || audio.IsMusicEnabled() || audio.IsMusicPlaying() || music.IsOn);
        // The end of a video lifts the mute of the video, but must not overrule the player's own
        // choice.
        audio.ToggleMute(false); // a video is over
        Assert.True(Sound.Effects.IsMuted);

        // Gives the choice time to be saved before the restart.
        Frames(2);
        Restart();
        var again = new SceneObject("Audio").Add<TZAudioController>();
        Assert.True(Sound.Effects.IsMuted);
        row = new SceneObject("Settings");
        sound = Switch<TZToggleSoundToggle>(row);
        Assert.False(sound.IsOn);
        sound.Click();
        // Sound comes back by its own switch, while music stays off until the player asks for it.
        Assert.True(again.IsSoundEnabled() && !Sound.Effects.IsMuted && !again.IsMusicEnabled());
    }

    [Fact]
    public void One_piece_of_music_leaves_before_the_next_comes()
    {
        audio.Music.Play(MusicType.Menu, 0);
        Seconds(1.1);
        // Track 5 doesn't exist, and the last of the three, number 2, plays in its place.
        audio.Music.Play(MusicType.Gameplay, 5); // there are three
        // The old piece takes about a second to fade: after 0.9 seconds it is still the current
        // one, after 1.1 the next has taken over.
        Seconds(0.9);
        Assert.Equal("Menu 0", Music);
        Seconds(0.2);
        Assert.Equal("Gameplay 2", Music);

        audio.Music.Play(MusicType.SpellingBee, 0);
        Seconds(0.3);
        // The wish for SpellingBee is 0.3 seconds old and the fade still runs, so the newer wish
        // replaces it before it is heard.
        audio.Music.Play(MusicType.Menu, 0); // the newest wish counts
        Seconds(2.5);
        Assert.Equal("Menu 0", Music);
        Assert.True(audio.IsMusicPlaying());

        audio.Music.FadeOutMusic();
        Seconds(0.5);
        // Comes halfway through the fade-out, which must then not stop the music after all.
        audio.Music.Play(MusicType.Menu, 0); // it may come back
        Seconds(2);
        Assert.True(audio.IsMusicPlaying());

        audio.Music.FadeOutMusic();
        Seconds(1.1);
        Assert.False(audio.IsMusicPlaying());
    }

    [Fact]
    public void Music_that_nobody_wants_to_hear_waits_for_its_time()
    {
        audio.Music.SetEnabled(false, updateMusic: true);
        audio.Music.PlayRandomMusicTrack(MusicType.SpellingBee); // it has no tracks to choose from
        Frames(2);
        Assert.Equal(MusicType.None, audio.Music.CurrentType);

        audio.Music.PlayRandomMusicTrack(MusicType.Gameplay);
        Frames(2);
        // The choice is remembered although nothing sounds, so that switching music on has
        // something to start.
        Assert.Equal((MusicType.Gameplay, false), (audio.Music.CurrentType, audio.IsMusicPlaying()));
        audio.Music.SetEnabled(true, updateMusic: true);
        Assert.True(audio.IsMusicPlaying());
    }

    [Fact]
    public void A_priority_sound_takes_the_place_of_the_last()
    {
        audio.Sound.PlayLoopGameSpecificSound("SpellBeeTimerCountdown");
        Seconds(20);
        Assert.True(audio.Sound.IsSoundPlaying());

        // Not being a one-shot, it takes the place of the countdown. StopLoopingSound then ends it
        // too, although it was never asked to loop.
        audio.Sound.PlayGeneralSound(GeneralClip.LevelComplete, oneshot: false);
        Assert.True(audio.Sound.IsSoundPlaying(GeneralClip.LevelComplete));
        audio.Sound.StopLoopingSound();
        Frames(1);
        Assert.False(audio.Sound.IsSoundPlaying());
    }

    [Fact]
    public void Sparks_leave_when_they_are_over()
    {
        var place = new SceneObject("Place");
        TZSFXController.PlaySFX(SFXType.SmallPop, place);
        // Its time doesn't run before Play, so it is still there after 1.5 seconds, when the first
        // one has gone.
        var waiting = TZSFXController.PlaySFX(SFXType.LargeExplosion, place, playImmediate: false);
        Seconds(1.5);
        Assert.Same(waiting.Object, Assert.Single(place.Children));
        waiting.Play();
        Seconds(1.5);
        Assert.Empty(place.Children);
    }

    static Toggle Switch<T>(SceneObject row) where T : TZMyToggle, new()
    {
        // The line is inactive until both parts are on it, so that T finds its toggle when it
        // wakes.
        var line = new SceneObject("Line", row, active: false);
        var toggle = line.Add<Toggle>();
        line.Add<T>();
        line.IsOn = true;
        return toggle;
    }
}
