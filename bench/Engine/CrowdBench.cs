/*
 * Steps a walled crowd whose agents all head through the middle, and writes each calculated target
 * back as the position, so that the next step goes on from there.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench.Engine;

/// <summary>One step of 50 creatures that cross a field. Budget: 0.1 ms.</summary>
[ShortRunJob]
public class CrowdBench
{
    private readonly Crowd crowd = new();

    [GlobalSetup]
    public void Fill()
    {
        crowd.AddWall([new(-7, 0, -5), new(-7, 0, 5), new(7, 0, 5), new(7, 0, -5)], 1);
        for (int i = 0; i < 50; i++)
        {
            // Ten columns by five rows; the first walks from (-6, -4) to (6, 4).
            Vector2 at = new(i % 10 * 1.3f - 6, i / 10 * 2 - 4);
            crowd.Add(at).SetTarget(-at, 2, 2);
        }
        for (int i = 0; i < 60; i++) Step();
    }

    [Benchmark]
    public void Step()
    {
        crowd.Step(Clock.DefaultStep);
        foreach (CrowdAgent agent in crowd.Agents) agent.Position = agent.CalculatedTarget;
    }
}
