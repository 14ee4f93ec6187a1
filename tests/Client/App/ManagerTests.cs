/*
 * Compares how long shared objects live. A MonoSingleton keeps its first instance and destroys a
 * second, a self-generating helper appears on first use and goes with its scene, and a
 * DefaultHandler service stays. The last test loads a scene with a TZManagerLoader several times
 * and checks that nothing is doubled.
 */
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

/// <summary>Who is there once, and who outlives a change of scenes.</summary>
public class ManagerTests : GameFixture
{
    sealed class Radio : Component;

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

        // Once the first is gone its place is free, and the next one created takes it.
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
        Assert.Equal("Glyphora.Client.Tests.ManagerTests+Helper_(self-generated)", helper.Object.Name);

        // Loading the scene of the same name still replaces what was in it, so the helper has to
        // be a new one.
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
                Managers = [Template.Of<Manager>(), Template.Of<Radio>(TZManagerLoader.PreserveInMinigames)],
            });
            new SceneObject("Music").Add<PersistentGameObject>();
        });
        // Each load builds the loader and the music again, yet one of each may remain beside those
        // that outlived the scene before.
        for (var i = 0; i < 3; i++)
        {
            Stage.Scenes.Load("Boot", single: true);
            Frames(3);
            Assert.Single(Stage.Scenes.FindAll<Radio>());
            Assert.Equal("Music (Persistent)", Assert.Single(Stage.Scenes.FindAll<PersistentGameObject>()).Object.Name);
        }

        Assert.NotNull(Manager.Instance);
        // Manager goes with its loader, while Radio stays because its template carries
        // PreserveInMinigames.
        Assert.Single(Stage.Scenes.FindAll<TZManagerLoader>()).KillYourself();
        Frames(1);
        Assert.Null(Manager.Instance);
        Assert.Single(Stage.Scenes.FindAll<Radio>());
    }
}
