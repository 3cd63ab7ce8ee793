namespace Brix;

/// <summary>
/// Formulas that are evaluated in order, each result stored under its formula's name; with a change detector the
/// results stay up to date.
/// </summary>
public struct DataOperations(
    Func<string, object?, object?> parameters, DictionaryObject result, DataOperation[] operations)
{
    private Func<string, object?, object?> parameters = parameters;
    private readonly DictionaryObject result = result;
    private readonly DataOperation[] operations = operations;

    /// <summary>The first operation of the name, an empty one when there is none.</summary>
    public readonly DataOperation GetOperation(string name) =>
        Array.Find(operations, operation => operation.Name == name);

    /// <summary>Evaluates with other parameters, which also hold for later evaluations.</summary>
    public void Evaluation(
        Func<string, object?, object?> parameters, DictionaryObject result, IDataDetect? dataDetect = null)
    {
        this.parameters = parameters;
        Evaluation(result, operations, dataDetect);
    }

    public readonly void Evaluation(IDataDetect? dataDetect = null) => Evaluation(result, operations, dataDetect);
    public readonly void Evaluation(DictionaryObject result, IDataDetect? dataDetect = null) =>
        Evaluation(result, operations, dataDetect);
    public readonly void Evaluation(DataOperation[] operations, IDataDetect? dataDetect = null) =>
        Evaluation(result, operations, dataDetect);

    public readonly void Evaluation(DictionaryObject result, DataOperation[] operations, IDataDetect? dataDetect = null)
    {
        foreach (DataOperation operation in operations) Store(operation, parameters, result);
        if (dataDetect is not null) AddEvent(parameters, result, dataDetect, operations);
    }

    /// <summary>
    /// Evaluates an operation again whenever a parameter it reads changes, and announces its own name. The detector's
    /// owner ends this.
    /// </summary>
    public static void AddEvent(
        Func<string, object?, object?> parameters, DictionaryObject result,
        IDataDetect dataDetect, DataOperation[] operations)
    {
        foreach (DataOperation operation in operations)
        {
            void Update(object? _)
            {
                Store(operation, parameters, result);
                dataDetect.UpdatedEvent(operation.Name!);
            }

            foreach (string name in operation.ParameterNames) dataDetect.AddUpdateEvent(name, Update);
        }
    }

    /// <summary>
    /// Stores one result: under a plain key, or at a path written with points, which begins at the data root after a
    /// leading point.
    /// </summary>
    public static void SetData(DictionaryObject result, string key, object? value)
    {
        if (key.Contains('.')) Table.DataSet(key[0] == '.' ? Data.Root : result, value, 0, key.ToCachedKeys('.'));
        else result[key] = value;
    }

    private static void Store(
        DataOperation operation, Func<string, object?, object?> parameters, DictionaryObject result) =>
        SetData(result, operation.Name!, operation.Compiled.Evaluation(parameters));
}
