/*
 * Tests how news is delivered by NotificationCenter, which finds a component's method by its name,
 * and by Happening, which keeps delegates. Listeners come from Listen, which creates and registers
 * them, and what they receive collects in Heard. The tests hold both ways to the same rules: a
 * receiver that throws doesn't stop the others, registering twice counts once, and a destroyed
 * object hears nothing.
 */
using System.Runtime.CompilerServices;

namespace Glyphora.Client.Tests;

/// <summary>How news reach those who want to hear them.</summary>
public class MessageTests : GameFixture
{
    static NotificationCenter Center => NotificationCenter.DefaultCenter;

    sealed class Listener : Component
    {
        public readonly List<Notification> Heard = [];
        /// <summary>
        /// Runs while the news is still being delivered, so a test can change the list of observers
        /// in the middle of it.
        /// </summary>
        public Action? Then;

        public string Name { get; init; } = "";

        public void OnNews(Notification news)
        {
            Heard.Add(news);
            Then?.Invoke();
        }
    }

    /// <summary>
    /// Nobody registers this component. Its method is called because it sits on the same object as
    /// a registered Listener, and it may leave out the parameter.
    /// </summary>
    sealed class Deaf : Component
    {
        void OnNews() => throw new InvalidOperationException("on purpose");
    }

    static Listener Listen(string name = "")
    {
        var listener = new SceneObject(name).Add(new Listener { Name = name });
        Center.AddObserver(listener, "OnNews");
        return listener;
    }

    [Fact]
    public void Everybody_who_registered_hears_once()
    {
        ExpectErrors("on purpose");
        var (first, second) = (Listen(), Listen());
        Center.AddObserver(first, "OnNews");
        first.Object.Add<Deaf>(); // fails, and harms nobody
        Center.PostNotification(null, "OnNews");
        Center.PostNotification(this, "OnNews", new Dictionary<string, int> { ["a"] = 1 });
        Center.PostNotification(null, "OnOther");
        Assert.Equal((2, 2), (first.Heard.Count, second.Heard.Count));
        Assert.Null(first.Heard[0].Sender);
        Assert.Equal(1, first.Heard[1].Data!["a"]);

        first.Object.Destroy();
        second.Object.IsOn = false;
        Center.PostNotification(null, "OnNews");
        second.Object.IsOn = true;
        Center.PostNotification(null, "OnNews");
        // An object that is switched off misses what is posted meanwhile but stays registered:
        // second goes from 2 to 3 with the last post only, and the destroyed first stays at 2.
        Assert.Equal((2, 3), (first.Heard.Count, second.Heard.Count));
    }

    [Fact]
    public void To_listen_for_what_one_cannot_hear_is_an_error()
    {
        Center.AddObserver(Listen(), "OnNwes");
        // The handler is a real method here, so it is the name of the news that is refused. Both
        // mistakes are logged and not thrown.
        Bus.Hear("OnNwes", Listen().OnNews);
        Assert.Collection(
            Errors,
            error => Assert.Contains("Listener wants to hear OnNwes", error),
            error => Assert.Contains("OnNews wants to hear OnNwes", error));
    }

    [Fact]
    public void Observers_may_come_and_go_while_news_spread()
    {
        var (leaves, stays, greets) = (Listen(), Listen(), Listen());
        Listener? late = null;
        leaves.Then = () => Center.RemoveObserver(leaves, "OnNews");
        // Only the first news adds a listener. It joins the delivery that is under way, so its
        // count is already 1 after the first post.
        greets.Then = () => late ??= Listen();

        Center.PostNotification(null, "OnNews");
        Assert.Equal((1, 1, 1, 1), (leaves.Heard.Count, stays.Heard.Count, greets.Heard.Count, late!.Heard.Count));
        // The one that removed itself stays at 1, and the others reach 2: its leaving made nobody
        // miss a turn.
        Center.PostNotification(null, "OnNews");
        Assert.Equal((1, 2, 2, 2), (leaves.Heard.Count, stays.Heard.Count, greets.Heard.Count, late.Heard.Count));
    }

    /// <summary>
    /// RaiseOnce also forgets its listeners, so with true only "first" is heard and the later Raise
    /// reaches nobody. With false only "second" is ever raised. The listener added twice hears it
    /// once, although the one before it throws.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_happens_is_told_to_those_who_are_still_there(bool isLastTime)
    {
        ExpectErrors("on purpose");
        var (gone, there) = (Listen(), Listen());
        var morning = new Happening<Notification>("morning");
        morning.Add(gone.OnNews);
        morning.Add(_ => throw new InvalidOperationException("on purpose"));
        morning.Add(there.OnNews);
        morning.Add(there.OnNews);

        gone.Object.Destroy();
        if (isLastTime)
            morning.RaiseOnce(new(null, "first"));
        morning.Raise(new(null, "second"));
        Assert.Empty(gone.Heard);
        Assert.Equal(isLastTime ? "first" : "second", Assert.Single(there.Heard).Name);
    }

    [Fact]
    public void What_a_scene_took_with_it_is_forgotten()
    {
        var listener = ListenInAScene();
        Stage.Scenes.Add("Next", _ => { });
        Stage.Scenes.Load("Next", single: true);
        Frames(3);

        GC.Collect();
        Assert.False(listener.IsAlive); // though nobody has posted since

        // Without inlining, the listener's references end with this method's frame. Otherwise a
        // leftover local in the test could keep it alive through the collection, and the test
        // would fail for no reason.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ListenInAScene()
        {
            Stage.Scenes.Add("First", _ => { });
            Stage.Scenes.Load("First", single: true);
            Frames(3);
            return new(Listen());
        }
    }
}
