using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

/// <summary>The programs with which a system takes notifications to be shown later.</summary>
internal interface INotificationTimer
{
    ProcessStartInfo Set(DeviceNotice notification);

    /// <summary>Takes back all of this program that are to come, those of earlier runs too.</summary>
    ProcessStartInfo Clear();
}

/// <summary>Leaves notifications with the system, which shows them even if the program has ended by then.</summary>
/// <param name="run">Starts a program.</param>
internal sealed class SystemNotifications(
    INotificationTimer timer, TimeProvider time, Func<ProcessStartInfo, Process?> run) : INotifications
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    private readonly List<DeviceNotice> pending = [];
    private Task clearing = Task.CompletedTask;
    private bool isClear;
    private int lastId;

    public bool OutlastProgram => true;

    public IReadOnlyList<DeviceNotice> Pending => [.. pending.Where(n => n.At > time.GetUtcNow()).OrderBy(n => n.At)];

    /// <summary>What this system offers; nothing on most.</summary>
    public static SystemNotifications? Find()
    {
        INotificationTimer? timer =
            ToastTimer.IsThere ? new ToastTimer() : SystemdTimer.IsThere ? new SystemdTimer() : null;
        return timer is null ? null : new(timer, TimeProvider.System, Process.Start);
    }

    public int Schedule(string title, string text, DateTimeOffset at)
    {
        var notification = new DeviceNotice(++lastId, title, text, at);
        pending.Add(notification);
        Set(notification);
        return lastId;
    }

    public void Cancel(int id)
    {
        if (pending.RemoveAll(n => n.Id == id) == 0) return;
        Clear();
        foreach (DeviceNotice other in Pending) Set(other);
    }

    public void CancelAll()
    {
        pending.Clear();
        if (!isClear) Clear();
    }

    /// <summary>The program may end right afterwards: what it has started goes on by itself.</summary>
    private void Set(DeviceNotice notification)
    {
        clearing.Wait(patience);
        isClear = false;
        Try(timer.Set(notification))?.Dispose();
    }

    private void Clear()
    {
        isClear = true;
        clearing = Task.Run(() =>
        {
            using Process? process = Try(timer.Clear());
            process?.WaitForExit(patience);
        });
    }

    private Process? Try(ProcessStartInfo command)
    {
        command.CreateNoWindow = true;
        try
        {
            return run(command);
        }
        catch (Exception fault) when (fault is Win32Exception or FileNotFoundException)
        {
            Log.Warn($"The system takes no notification: {fault.Message}");
            return null;
        }
    }
}
