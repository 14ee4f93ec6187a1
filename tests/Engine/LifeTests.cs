/*
 * Runs a Stage frame by frame and checks in which order components, scenes and routines come to
 * life, work and end. Witness components write their callbacks into the shared diary, and Expect
 * compares the whole diary with the wanted entries and then empties it, so a check covers what
 * happened since the last clearing. Time passes only through Frame calls, so an entry found before
 * the next frame was written at once. Objects are made without naming a stage, yet the stage's
 * frames drive them, so the stage has to exist first.
 */
using System.Collections;

namespace Glyphora.Engine.Tests;

public class LifeTests
{
    readonly Stage stage = new();
    readonly List<string> diary = [];

    /// <summary>Writes down everything that happens to it.</summary>
    sealed class Witness(string name, List<string> diary) : Component
    {
        /// <summary>
        /// Hooks run after the entry has been written, so a hook that throws or destroys its object
        /// still leaves its trace in the diary.
        /// </summary>
        public Action? Creating, Updating, Leaving;

        protected override void OnCreate()
        {
            diary.Add($"{name} created");
            Creating?.Invoke();
        }

        protected override void OnEnable() => diary.Add($"{name} on");

        protected override void OnStart() => diary.Add($"{name} started");

        protected override void OnUpdate()
        {
            diary.Add($"{name} updated");
            Updating?.Invoke();
        }

        protected override void OnDisable()
        {
            diary.Add($"{name} off");
            Leaving?.Invoke();
        }

        protected override void OnDestroy() => diary.Add($"{name} destroyed");

        /// <summary>
        /// No code here calls this directly: Send reaches it by the string "Hear", so renaming it
        /// breaks the tests that send messages.
        /// </summary>
        void Hear(string news) => diary.Add($"{name} heard {news}");

        /// <summary>
        /// Also reached by name only. Because it returns an IEnumerator, Send runs it as a routine:
        /// the first entry comes at once, the second with the next frame.
        /// </summary>
        IEnumerator Ponder()
        {
            diary.Add($"{name} ponders");
            yield return null;
            diary.Add($"{name} knows");
        }
    }

    /// <summary>
    /// On an active object the "created" and "on" entries are already in the diary when this
    /// returns, so tests that don't care about them clear the diary first.
    /// </summary>
    Witness Witnessing(string name, SceneObject? parent = null) =>
        new SceneObject(name, parent).Add(new Witness(name, diary));

    /// <summary>
    /// Order and number must match exactly, and a call without entries asserts that nothing was
    /// written.
    /// </summary>
    void Expect(params string[] entries)
    {
        Assert.Equal(entries, diary);
        diary.Clear();
    }

    [Fact]
    public void A_component_lives_in_order()
    {
        var witness = Witnessing("A");
        Expect("A created", "A on");

        // Creation came with Add, but the start waits for the first frame, just before the first
        // update, and isn't repeated in the second.
        stage.Frame(0.1);
        stage.Frame(0.1);
        Expect("A started", "A updated", "A updated");

        // Destroying is done in two steps: Alive gives null at once, while "off" and "destroyed"
        // are written only in the next frame.
        witness.Object.Destroy();
        Assert.Null(witness.Object.Alive());
        Expect();

        stage.Frame(0.1);
        Assert.Null(witness.Alive());
        Expect("A off", "A destroyed");
    }

    [Fact]
    public void An_inactive_object_is_created_when_it_is_first_switched_on_parents_before_children()
    {
        var parent = new SceneObject("parent", active: false);
        parent.Add(new Witness("parent", diary));
        Witnessing("child", parent);
        stage.Frame(0.1);
        Expect();

        // The whole tree is created before any of it is told that it is on, so a component can
        // rely on its children's existence in OnEnable.
        parent.IsOn = true;
        Expect("parent created", "child created", "parent on", "child on");

        // Switching off and on again repeats only "off" and "on"; creation happens once.
        parent.IsOn = false;
        parent.IsOn = true;
        Expect("parent off", "child off", "parent on", "child on");
    }

    [Fact]
    public void What_comes_back_while_it_is_switched_off_comes_back_whole()
    {
        var thing = new SceneObject("thing");
        // A switches the object on again from within its own OnDisable, while the switching off is
        // still under way. B must end up working too, whether or not its turn to go off had come.
        thing.Add(new Witness("A", diary) { Leaving = () => thing.IsOn = true });
        var other = thing.Add(new Witness("B", diary));
        thing.IsOn = false;
        Assert.True(thing.IsActive);
        Assert.True(other.IsWorking);
    }

    [Fact]
    public void What_destroys_itself_while_it_is_created_never_starts()
    {
        var thing = new SceneObject("A");
        // The object is doomed inside OnCreate, so "on", "started" and "off" are all missing: what
        // never went on isn't told to go off.
        thing.Add(new Witness("A", diary) { Creating = thing.Destroy });
        stage.Frame(0.1);
        Expect("A created", "A destroyed");
    }

    [Fact]
    public void A_scene_is_whole_before_it_starts()
    {
        stage.Scenes.Add("Garden", scene =>
        {
            new SceneObject("A", scene.Ground).Add(new Witness("A", diary));
            new SceneObject("B", scene.Ground).Add(new Witness("B", diary));
        });
        stage.Scenes.Loaded += scene => diary.Add($"{scene.Name} loaded");

        var load = stage.Scenes.Load("Garden");
        // Held back like this, the load stops at a progress of 0.9 however many frames pass, and
        // the scene's components aren't created yet.
        load.MayActivate = false;
        stage.Frame(0.1);
        stage.Frame(0.1);
        Assert.Equal(0.9f, load.Progress);
        Expect();

        load.MayActivate = true;
        // Two frames give only one update each: the scene is created, switched on and announced as
        // loaded before anything in it starts. Each stage of life is finished for both objects
        // before the next begins.
        Frames(2);
        Expect(
            "A created", "B created", "A on", "B on", "Garden loaded",
            "A started", "B started", "A updated", "B updated");
    }

    [Fact]
    public void A_single_load_leaves_only_what_is_kept()
    {
        stage.Scenes.Add("Garden", scene => Witnessing("flower", scene.Ground));
        stage.Scenes.Add("House", _ => { });
        stage.Scenes.Load("Garden", single: true);
        Frames(2);

        var kept = Witnessing("key");
        // Handing the key to Keep is what saves it from the next single load; the flower stays in
        // Garden and is destroyed with it.
        stage.Scenes.Keep(kept.Object);
        stage.Scenes.Load("House", single: true);
        Frames(2);

        Assert.Equal(["House", "Lasting"], stage.Scenes.All.Select(scene => scene.Name));
        Assert.Contains("flower destroyed", diary);
        Assert.NotNull(kept.Alive());
    }

    [Fact]
    public void What_moves_away_while_its_scene_is_created_keeps_nobody_from_being_created()
    {
        stage.Scenes.Add("Hall", _ =>
        {
            var leaver = Witnessing("A");
            // The hook is set after Witnessing has returned, so it takes part only if A is created
            // later than that. It then takes A out of the scene while the scene's objects are
            // being gone through, which mustn't make B be skipped.
            leaver.Creating = () => stage.Scenes.Keep(leaver.Object);
            Witnessing("B");
        });

        stage.Scenes.Load("Hall");
        stage.Frame(0.1);
        stage.Frame(0.1);
        Expect("A created", "A on", "B created", "B on", "A started", "B started", "A updated", "B updated");
    }

    [Fact]
    public void One_failure_doesnt_stop_the_others()
    {
        var failures = new List<string>();
        Log.Written += (_, text, _) => failures.Add(text);
        // The entry is written before the hook throws, so "A updated" is expected even though that
        // update fails.
        Witnessing("A").Updating = () => throw new InvalidOperationException("ouch");
        Witnessing("B");
        stage.Frame(0.1);
        Assert.Equal(["A updated", "B updated"], diary[^2..]);
        // Single also asserts that the failure was logged exactly once.
        Assert.Contains("A", Assert.Single(failures));
    }

    [Fact]
    public void Messages_reach_active_objects_by_name()
    {
        var witness = Witnessing("A");
        diary.Clear();
        // Send returns how many receivers took the message: one here, none for an unknown name,
        // and none once the object is off.
        Assert.Equal(1, witness.Object.Send("Hear", "rain"));
        Assert.Equal(0, witness.Object.Send("Unheard"));
        witness.Object.IsOn = false;
        Assert.Equal(0, witness.Object.Send("Hear", "snow"));
        Expect("A heard rain", "A off");
    }

    [Fact]
    public void A_message_may_be_answered_by_a_routine()
    {
        var witness = Witnessing("A");
        diary.Clear();
        witness.Object.Send("Ponder");
        Expect("A ponders");
        stage.Frame(0.1);
        Assert.Equal("A knows", diary[^1]);
    }

    [Fact]
    public void Routines_wait_for_what_they_yield()
    {
        IEnumerator Inner()
        {
            diary.Add("inner");
            yield return null;
            diary.Add("inner ends");
        }

        IEnumerator Story()
        {
            diary.Add("first");
            yield return null;
            diary.Add("next frame");
            yield return Wait.Seconds(0.15);
            diary.Add("later");
            yield return Inner();
            yield return Wait.EndOfFrame;
            diary.Add("after drawing");
            // Asked for at the end of a frame, this waits for the end of the next one rather than
            // passing at once.
            yield return Wait.EndOfFrame;
            diary.Add("after the next drawing");
        }

        // Run takes the first step itself, before any frame.
        var routine = stage.Routines.Run(Story());
        Expect("first");
        stage.Frame(0.1);
        Expect("next frame");
        // Only 0.1 of the 0.15 seconds have passed, so nothing is due; the next frame brings it to
        // 0.2 and the story goes on.
        stage.Frame(0.1);
        Expect();
        stage.Frame(0.1);
        Expect("later", "inner");
        // The outer routine goes on in the same frame in which the inner one ends, early enough to
        // still catch that frame's end.
        stage.Frame(0.1);
        Expect("inner ends", "after drawing");
        stage.Frame(0.1);
        Expect("after the next drawing");
        Assert.True(routine.IsOver);
    }

    [Fact]
    public void A_routine_ends_with_its_object_and_runs_its_finally()
    {
        IEnumerator Forever()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                diary.Add("tidied");
            }
        }

        var witness = Witnessing("A");
        var routine = witness.Run(Forever());
        diary.Clear();
        // The routine is disposed of during the switch itself, so its finally block runs before
        // OnDisable writes "A off".
        witness.Object.IsOn = false;
        Assert.True(routine.IsOver);
        Expect("tidied", "A off");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_routine_that_switches_its_object_off_ends_with_that_step(int stepsBefore)
    {
        // With 0 steps before, the object goes off while Run is still taking the first step; with
        // 1, during a frame. Either way the step runs on to its next yield, then the finally block
        // runs and "never" isn't reached.
        IEnumerator Leave(SceneObject thing)
        {
            try
            {
                for (var i = 0; i < stepsBefore; i++)
                    yield return null;
                thing.IsOn = false;
                diary.Add("last words");
                yield return null;
                diary.Add("never");
            }
            finally
            {
                diary.Add("tidied");
            }
        }

        var thing = new SceneObject("A");
        stage.Routines.Run(Leave(thing), thing);
        Frames(3);
        Expect("last words", "tidied");
    }

    [Fact]
    public void A_routine_takes_no_step_once_its_object_is_to_be_destroyed()
    {
        var thing = new SceneObject("A");
        stage.Routines.Run(Last(), thing);
        // The object is removed only with the next frame, but the routine must not get a step in
        // that frame first.
        thing.Destroy();
        stage.Frame(0.1);
        Expect("first");

        IEnumerator Last()
        {
            diary.Add("first");
            yield return null;
            diary.Add("never");
        }
    }

    [Fact]
    public void No_failure_ends_the_game()
    {
        static void Fail() => throw new InvalidOperationException("ouch");

        static IEnumerator WaitInVain()
        {
            yield return Wait.Until(() => throw new InvalidOperationException("ouch"));
        }

        using var host = new HeadlessHost();
        // Made after the field's stage, this one receives the objects made from here on: the text
        // field gets its input without being handed to it.
        var game = new Stage(host);
        var failures = 0;
        Log.Written += (_, _, _) => failures++;
        var field = new SceneObject("field").Add(new TextField());
        field.Edited += Fail;
        field.Finished += Fail;
        field.Focus();
        game.Screen.Resized += Fail;
        game.Routines.Run(WaitInVain());

        host.Size = new(500, 800);
        game.Input.Add(new(InputKind.Typed, Text: "a"));
        game.Input.Add(new(InputKind.Key, Key: Key.Enter));
        game.Frame(0.1);
        game.Frame(0.1);
        // Four callbacks throw, and each is logged once over two frames, so the failed wait isn't
        // tried again. The typed letter stays in the field although its Edited handler threw.
        Assert.Equal(4, failures);
        Assert.Equal("a", field.Text);
    }

    void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            stage.Frame(0.1);
    }
}
