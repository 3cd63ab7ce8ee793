// The data root is one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
