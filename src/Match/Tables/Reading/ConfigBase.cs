using System.Diagnostics;
using System.Xml;

namespace Courtlark.Match;

/// <summary>
/// A table: its constructor names the files that it is read from and what is done with them. What fails in a file is
/// logged and costs no more than that file. Scripts call its public methods by the names of the methods and of their
/// parameters, so both stay as they are.
/// </summary>
public abstract class ConfigBase
{
    public enum State
    {
        Initial,
        Loaded,
        Parsed,
    }

    /// <summary>Where the files come from: the content and its MD5 as 32 lower-case hexadecimal digits, nothing for a missing file.</summary>
    public interface IConfigLoader
    {
        (string? Text, string? MD5) LoadText(string filename);
        (byte[]? Bytes, string? MD5) LoadBytes(string filename);
        void Clear();
    }

    public interface IFileInfo
    {
        string? MD5 { get; }
        void Load(IConfigLoader loader, string filename);

        /// <summary>False when there is nothing to parse.</summary>
        bool Parse();
    }

    public sealed class TextFileInfo(Action<string> parseFunc) : IFileInfo
    {
        public string? text;
        public readonly Action<string> parseFunc = parseFunc;
        public string? MD5 { get; private set; }

        public void Load(IConfigLoader loader, string filename)
        {
            (text, MD5) = loader.LoadText(filename);
            // A byte-order mark would become part of the first title.
            text = text?.TrimStart('\uFEFF');
        }

        public bool Parse()
        {
            if (text == null)
                return false;
            var content = text;
            text = null;
            parseFunc(content);
            return true;
        }
    }

    public sealed class BytesFileInfo(Action<byte[]> parseFunc) : IFileInfo
    {
        public byte[]? bytes;
        public readonly Action<byte[]> parseFunc = parseFunc;
        public string? MD5 { get; private set; }

        public void Load(IConfigLoader loader, string filename) => (bytes, MD5) = loader.LoadBytes(filename);

        public bool Parse()
        {
            if (bytes == null)
                return false;
            var content = bytes;
            bytes = null;
            parseFunc(content);
            return true;
        }
    }

    public State state;
    public IConfigLoader loader = null!;
    public Action? onFileParsed;

    /// <summary>Bytes that parsing took. Nobody counts them yet.</summary>
    public int memorySize;

    readonly List<(string Name, IFileInfo Info)> _fileinfos = [];
    int _loadedCount;

    public int fileCount => _fileinfos.Count;
    public bool isReady => state == State.Parsed;

    protected void RegisterFile(string filename, Action<string> parseFunc) => Register(filename, new TextFileInfo(parseFunc));

    protected void RegisterFile(string filename, Action<byte[]> parseFunc) => Register(filename, new BytesFileInfo(parseFunc));

    /// <summary>A file of rows; <paramref name="read"/> gets each row that isn't commented out.</summary>
    protected void RegisterTable(string filename, Action<TableRow> read, TableOptions options = TableOptions.None) =>
        RegisterTable(filename, read, options, done: () => { });

    /// <summary>The same; <paramref name="done"/> runs after the last row, unless the whole file was refused.</summary>
    protected void RegisterTable(string filename, Action<TableRow> read, TableOptions options, Action done)
    {
        if (XmlForms.Choose(filename, options) is not { } chosen)
            return;
        RegisterFile(filename, (string text) =>
        {
            if (TableText.Read(filename, text, read, chosen))
                done();
        });
    }

    protected void RegisterXml(string filename, Action<XmlDocument> read) =>
        RegisterFile(filename, (string text) => read(Utils.LoadXmlConfig(filename, text)));

    void Register(string filename, IFileInfo info)
    {
        Debug.Assert(state == State.Initial, "Illegal config state when RegisterFile.");
        _fileinfos.Add((filename, info));
    }

    /// <summary>Look-ups call this first; it only warns of a table that isn't read yet.</summary>
    protected void CheckState()
    {
        if (state != State.Parsed)
            Debug.LogErrorFormat("Config module:{0} is not ready.", GetType().Name);
    }

    /// <summary><see cref="CheckState"/> for look-ups of one expression.</summary>
    protected T Checked<T>(T rows)
    {
        CheckState();
        return rows;
    }

    public void Load()
    {
        if (state != State.Initial)
            Debug.LogErrorFormat("Config module {0}, state must be initial when load. Cur:{1}", GetType().Name, state);
        foreach (var (name, info) in _fileinfos)
        {
            Try(name, () => info.Load(loader, name));
            _loadedCount++;
        }
        if (_loadedCount == _fileinfos.Count)
            state = State.Loaded;
    }

    /// <summary>Reads all files at once.</summary>
    public virtual void Parse()
    {
        LoadForParse("Auto load module {0} when parsing. Cost time:{1}");
        foreach (var file in _fileinfos)
            ParseFile(file);
        state = State.Parsed;
        _fileinfos.Clear();
    }

    /// <summary>Reads one file a step.</summary>
    public System.Collections.IEnumerator ParseCo()
    {
        LoadForParse("Auto load module {0} when parsing. Cost time:{1} (Coroutine)");
        foreach (var file in _fileinfos)
        {
            ParseFile(file);
            yield return null;
        }
        state = State.Parsed;
    }

    void LoadForParse(string message)
    {
        if (state == State.Initial)
        {
            var watch = Stopwatch.StartNew();
            Load();
            Debug.LogFormat(message, GetType().Name, watch.Elapsed);
        }
        if (state != State.Loaded)
            Debug.LogErrorFormat("Config module {0}, state must be loaded when parse. Cur:{1}", GetType().Name, state);
    }

    void ParseFile((string Name, IFileInfo Info) file)
    {
        Try(file.Name, () => file.Info.Parse());
        onFileParsed?.Invoke();
    }

    /// <summary>Keeps a failure to one file, or to one part of it; the place tells which.</summary>
    protected static void Try(string place, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("{0}: {1}", place, exception.Message);
        }
    }

    public List<FileMD5> GetMD5Map() => [.. _fileinfos.Select(file => new FileMD5 { file = file.Name, md5 = file.Info.MD5 })];
}
