using System.Runtime.CompilerServices;

namespace Glyphora.Client.Tests;

/// <summary>The bus, the singletons and the objects that stay.</summary>
public class MessageTests : GameFixture
{
    static NotificationCenter Center => NotificationCenter.DefaultCenter;

    sealed class Listener : Component
    {
        public readonly List<Notification> Heard = [];
        public Action? Then;

        public string Name { get; init; } = "";

        public void OnNews(Notification news)
        {
            Heard.Add(news);
            Then?.Invoke();
        }
    }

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
        Center.PostNotificationDelayed(null, "OnNews", null, delay: 2);
        Seconds(1.9);
        Assert.Equal((2, 2), (first.Heard.Count, second.Heard.Count));
        Seconds(0.2);
        Assert.Equal((2, 3), (first.Heard.Count, second.Heard.Count));
    }

    [Fact]
    public void Observers_may_come_and_go_while_news_spread()
    {
        var (leaves, missed, greets) = (Listen(), Listen(), Listen());
        Listener? late = null;
        leaves.Then = () => Center.RemoveObserver(leaves, "OnNews");
        greets.Then = () => late ??= Listen();

        Center.PostNotification(null, "OnNews");
        Assert.Equal((1, 0, 1, 1), (leaves.Heard.Count, missed.Heard.Count, greets.Heard.Count, late!.Heard.Count));
        Center.PostNotification(null, "OnNews");
        Assert.Equal((1, 1, 2, 2), (leaves.Heard.Count, missed.Heard.Count, greets.Heard.Count, late.Heard.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_happens_is_told_to_those_who_are_still_there(bool isLastTime)
    {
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

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ListenInAScene()
        {
            Stage.Scenes.Add("First", _ => { });
            Stage.Scenes.Load("First", single: true);
            Frames(3);
            return new(Listen());
        }
    }

    sealed class Manager : MonoSingleton<Manager>;

    sealed class Helper : MonoSingletonSelfGenerating<Helper>;

    sealed class Service : DefaultHandler<Service>;

    [Fact]
    public void There_is_one_manager_and_the_first_stays()
    {
        Assert.Null(Manager.Instance);
        var first = new SceneObject("First").Add<Manager>();
        var second = new SceneObject("Second").Add<Manager>();
        Assert.Same(first, Manager.Instance);
        Assert.True(second.Object.IsDestroyed);

        first.Object.Destroy();
        Assert.Null(Manager.Instance);
        Assert.Same(new SceneObject("Third").Add<Manager>(), Manager.Instance);
    }

    [Fact]
    public void Helpers_leave_with_their_scene_and_services_stay()
    {
        Stage.Scenes.Add("One", _ => { });
        Stage.Scenes.Load("One", single: true);
        Frames(3);
        var (helper, service) = (Helper.Instance, Service.Instance);
        Assert.Same(helper, Helper.Instance);
        Assert.Equal("Glyphora.Client.Tests.MessageTests+Helper_(self-generated)", helper.Object.Name);

        Stage.Scenes.Load("One", single: true);
        Frames(3);
        Assert.NotSame(helper, Helper.Instance);
        Assert.Same(service, Service.Instance);
    }

    [Fact]
    public void Managers_are_made_once_and_some_outlive_the_rest()
    {
        Stage.Scenes.Add("Boot", _ =>
        {
            new SceneObject("Loader").Add(new TZManagerLoader
            {
                Managers = [Template.Of<Manager>(), Template.Of<Listener>(TZManagerLoader.PreserveInMinigames)],
            });
            new SceneObject("Music").Add<PersistentGameObject>();
        });
        for (var i = 0; i < 3; i++)
        {
            Stage.Scenes.Load("Boot", single: true);
            Frames(3);
            Assert.Single(Stage.Scenes.FindAll<Listener>());
            Assert.Equal("Music (Persistent)", Assert.Single(Stage.Scenes.FindAll<PersistentGameObject>()).Object.Name);
        }

        Assert.NotNull(Manager.Instance);
        Assert.Single(Stage.Scenes.FindAll<TZManagerLoader>()).KillYourself();
        Frames(1);
        Assert.Null(Manager.Instance);
        Assert.Single(Stage.Scenes.FindAll<Listener>());
    }

    [Fact]
    public void Periodic_work_comes_every_so_many_frames()
    {
        var frames = new List<int>();
        var skipper = new SceneObject("Timer").Add(new FrameSkipper { Logic = () => frames.Add(Stage.Clock.Frame) });
        Frames(91);
        Assert.Equal([31, 61, 91], frames);
        skipper.DisableSkip = true;
        Frames(60);
        Assert.Equal(3, frames.Count);
    }

    [Fact]
    public void A_call_for_later_is_dropped_with_its_object()
    {
        var (gone, there, calls) = (Listen(), Listen(), 0);
        AsyncExecution.Instance.Async(gone.Object.Destroy, 1);
        AsyncExecution.Instance.Async(() => calls++, 1);
        AsyncExecution.Instance.Async(() => calls++, 3);
        there.DelayedCallEndOfFrame(() => calls += 10, count: 2);
        Frames(1);
        Assert.Equal(0, calls);
        Seconds(2);
        Assert.Equal(11, calls);
        AsyncExecution.StopAllExecution();
        Seconds(2);
        Assert.Equal(11, calls);
    }

    [Theory]
    [InlineData(Anchor.topLeft, 0, 1)]
    [InlineData(Anchor.centerRight, 1, 0.5f)]
    [InlineData(Anchor.bottomRight, 1, 0)]
    [InlineData(Anchor.none, 0.5f, 0.5f)]
    public void An_anchor_is_a_point_of_the_parent(Anchor anchor, float x, float y)
    {
        var thing = new SceneObject("Thing");
        thing.SetUIAnchor(anchor);
        Assert.Equal((new(x, y), new(x, y)), (thing.Anchor, thing.Pivot));
    }

    [Fact]
    public void Bits_wrap_around()
    {
        Assert.Equal(2, 0.SetBit(33));
        Assert.True(2.IsBitSet(1));
        Assert.Equal(0, 2.UnsetBit(1));
    }
}
