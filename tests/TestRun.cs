using System.Collections.Concurrent;
using System.Reflection;
using Glyphora.Engine.Tests;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: NoUnheardErrors]

namespace Glyphora.Engine.Tests;

/// <summary>
/// Runs all tests side by side, also those of one class and the rows of one table, each on a new thread: none finds
/// the game of another there. A collection that forbids it runs afterwards, one test at a time.
/// </summary>
public sealed class TestRun(IMessageSink messages) : XunitTestFramework(messages)
{
    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName name) =>
        new Executor(name, SourceInformationProvider, DiagnosticMessageSink);

    sealed class Executor(AssemblyName name, ISourceInformationProvider sources, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(name, sources, diagnostics)
    {
        protected override void RunTestCases(
            IEnumerable<IXunitTestCase> tests, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, tests, DiagnosticMessageSink, results, options);
            runner.RunAsync().GetAwaiter().GetResult();
        }
    }

    sealed class Runner(
        ITestAssembly assembly, IEnumerable<IXunitTestCase> tests, IMessageSink diagnostics, IMessageSink results,
        ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, tests, diagnostics, results, options)
    {
        protected override async Task<RunSummary> RunTestCollectionsAsync(
            IMessageBus bus, CancellationTokenSource cancellation)
        {
            var (total, told) = (new RunSummary(), new ToldOnce(bus));
            await Run(TestCases.Where(test => !RunsAlone(test)).OrderByDescending(IsLong), Environment.ProcessorCount);
            await Run(TestCases.Where(RunsAlone), atOnce: 1);
            return total;

            Task Run(IEnumerable<IXunitTestCase> some, int atOnce) => Parallel.ForEachAsync(
                some, new ParallelOptions { MaxDegreeOfParallelism = atOnce }, async (test, stop) =>
                {
                    NoUnheardErrorsAttribute.Begin();
                    var summary = await Task.Factory.StartNew(
                        () => RunTestCollectionAsync(told, CollectionOf(test), [test], cancellation),
                        stop, TaskCreationOptions.LongRunning, TaskScheduler.Default).Unwrap();
                    lock (total)
                        total.Aggregate(summary);
                });
        }

        static ITestCollection CollectionOf(IXunitTestCase test) => test.TestMethod.TestClass.TestCollection;

        /// <summary>Those start first, so that no core waits for them at the end.</summary>
        static bool IsLong(IXunitTestCase test) => test.Traits.ContainsKey("Long");

        static bool RunsAlone(IXunitTestCase test) => CollectionOf(test).CollectionDefinition
            ?.GetCustomAttributes(typeof(CollectionDefinitionAttribute))
            .Any(definition => definition.GetNamedArgument<bool>("DisableParallelization")) == true;
    }

    /// <summary>Each test is run as if its class began and ended with it, which the report must not hear.</summary>
    sealed class ToldOnce(IMessageBus bus) : IMessageBus
    {
        readonly HashSet<string> begun = [];

        public bool QueueMessage(IMessageSinkMessage message)
        {
            lock (begun)
            {
                var isNews = message switch
                {
                    ITestCollectionStarting start => begun.Add($"{start.TestCollection.UniqueID}"),
                    ITestClassStarting start => begun.Add(start.TestClass.Class.Name),
                    ITestMethodStarting one => begun.Add($"{one.TestClass.Class.Name} {one.TestMethod.Method.Name}"),
                    _ => message is not (ITestCollectionFinished or ITestClassFinished or ITestMethodFinished),
                };
                return !isNews || bus.QueueMessage(message);
            }
        }

        public void Dispose()
        {
        }
    }
}

/// <summary>A test fails by an error in the log, unless it listens to the log itself.</summary>
sealed class NoUnheardErrorsAttribute : BeforeAfterTestAttribute
{
    static readonly AsyncLocal<ConcurrentQueue<string>> Errors = new();

    static NoUnheardErrorsAttribute() => Log.Unheard = (level, text, exception) =>
    {
        if (level == LogLevel.Error)
            Errors.Value?.Enqueue($"{text} {exception}");
    };

    public static void Begin() => Errors.Value = [];

    public override void After(MethodInfo test) =>
        Assert.True(Errors.Value!.IsEmpty, $"Errors that nobody expected:\n{string.Join('\n', Errors.Value)}");
}
