/*
 * Listens on a TCP port and streams queued log lines as UTF-8 to the first client that connects.
 * StartNetService opens the listener, Accept runs when a client arrives and starts the background
 * thread, and Send empties log_list there until Stop is called. The queue is shared between
 * threads, so code that touches it must hold mutex.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Courtlark.Client;

/// <summary>Sends log lines to one developer who connects. Only developers start it.</summary>
public static class LoggerNet
{
    public const int logNetPort = 6001;

    public static readonly Queue<string> log_list = [];
    public static readonly Lock mutex = new();
    static Thread? receiveThread;
    static Socket? serverSocket, clientSocket;

    public static void StartNetService()
    {
        serverSocket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        serverSocket.Bind(new IPEndPoint(IPAddress.Any, logNetPort));
        serverSocket.Listen(10);
        Log.Info($"启动监听{serverSocket.LocalEndPoint}成功");
        serverSocket.BeginAccept(Accept, null);
    }

    /// <summary>Nobody else can connect after the first.</summary>
    public static void Accept(IAsyncResult iar)
    {
        try
        {
            clientSocket = serverSocket?.EndAccept(iar);
        }
        catch (Exception error) when (error is ObjectDisposedException or SocketException)
        {
            Log.Info($"{error.Message}");
        }
        // Still null when accepting failed or Stop has already cleared the listener; then no
        // sending thread starts.
        if (clientSocket == null)
            return;
        receiveThread = new(Send) { IsBackground = true };
        receiveThread.Start();
    }

    public static void Send()
    {
        try
        {
            while (serverSocket != null)
            {
                string? line;
                // The lock covers only the dequeue, so a slow connection doesn't hold up threads
                // that add lines.
                lock (mutex)
                    log_list.TryDequeue(out line);
                if (line == null)
                    Thread.Sleep(50);
                else if (clientSocket!.Send(Encoding.UTF8.GetBytes(line)) == 0)
                    Log.Info("发送失败");
            }
        }
        catch (Exception error)
        {
            Log.Info($"{error.StackTrace}");
        }
    }

    public static void Stop()
    {
        serverSocket?.Close();
        // Send's loop ends on this null, so it must come before Join.
        serverSocket = null;
        clientSocket?.Close();
        receiveThread?.Join();
    }
}
