using System.Net.WebSockets;
using System.Threading.Channels;

namespace Courtlark.Client;

/// <summary>One connection of the companion tool to a <see cref="WebSocketServer"/>. Its handlers run on the main thread, and sending never blocks.</summary>
public abstract class WebSocketSession
{
    const int MOST_MESSAGE_BYTES = 1 << 20, MOST_UNSENT_MESSAGES = 1024;

    /// <summary>How long a peer may take to agree to a close.</summary>
    static readonly TimeSpan closePatience = TimeSpan.FromSeconds(5);

    readonly Channel<byte[]> outgoing = Channel.CreateBounded<byte[]>(MOST_UNSENT_MESSAGES);
    readonly CancellationTokenSource abort = new();
    volatile bool isClosing;

    protected abstract void OnOpen();
    protected abstract void OnMessage(WebSocketMessageType type, byte[] data);
    protected abstract void OnClose();

    /// <summary>A binary message. A peer that has stopped reading is dropped.</summary>
    protected void Send(byte[] message)
    {
        if (!outgoing.Writer.TryWrite(message))
            Close();
    }

    /// <summary>What has been sent still goes out; nothing more is heard.</summary>
    protected void Close()
    {
        isClosing = true;
        if (outgoing.Writer.TryComplete())
            abort.CancelAfter(closePatience);
    }

    internal async Task Run(WebSocket socket, MainThreadQueue mainThread, CancellationToken stopping)
    {
        using var stop = stopping.Register(Close);
        mainThread.Post(OnOpen);
        await Task.WhenAll(UntilClosed(Receive(socket, mainThread)), UntilClosed(Transmit(socket)));
        mainThread.Post(OnClose);
    }

    async Task UntilClosed(Task direction)
    {
        try
        {
            await direction;
        }
        catch (Exception error) when (WebSocketServer.IsEndOfLink(error))
        {
            // A broken link ends like a closed one.
        }
        Close();
    }

    async Task Transmit(WebSocket socket)
    {
        await foreach (var message in outgoing.Reader.ReadAllAsync(abort.Token))
            await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, abort.Token);
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, abort.Token);
    }

    async Task Receive(WebSocket socket, MainThreadQueue mainThread)
    {
        var chunk = new byte[4096];
        using var message = new MemoryStream();
        while (await socket.ReceiveAsync(chunk, abort.Token) is { MessageType: not WebSocketMessageType.Close } part)
        {
            message.Write(chunk, 0, part.Count);
            if (message.Length > MOST_MESSAGE_BYTES)
            {
                Log.Warning($"A WebSocket message is longer than {MOST_MESSAGE_BYTES} bytes; the connection is closed.");
                return;
            }
            if (!part.EndOfMessage)
                continue;
            await Deliver(part.MessageType, message.ToArray(), mainThread).WaitAsync(abort.Token);
            message.SetLength(0);
        }
    }

    /// <summary>Ends when the message has been handled, so that a fast peer cannot fill the main thread's queue.</summary>
    Task Deliver(WebSocketMessageType type, byte[] data, MainThreadQueue mainThread)
    {
        var handled = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        mainThread.Post(() =>
        {
            try
            {
                if (!isClosing)
                    OnMessage(type, data);
            }
            finally
            {
                handled.SetResult();
            }
        });
        return handled.Task;
    }
}
