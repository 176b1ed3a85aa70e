using System.Numerics;

namespace Courtlark.Match;

/// <summary>
/// The match's own sort. Where equal entries end, and in which order entries are compared, is part of the match: some
/// comparisons make random draws. Equal entries keep their order only in lists of up to sixteen, except in those of three.
/// </summary>
public static class ListSort
{
    const int SMALL = 16;

    public static void Sort<T>(List<T> list, Comparison<T> comparison) =>
        Sort(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list), comparison, 2 * (BitOperations.Log2((uint)list.Count) + 1));

    static void Sort<T>(Span<T> items, Comparison<T> compare, int depth)
    {
        while (items.Length > SMALL)
        {
            if (depth-- == 0)
            {
                HeapSort(items, compare);
                return;
            }
            var middle = Partition(items, compare);
            Sort(items[(middle + 1)..], compare, depth);
            items = items[..middle];
        }

        if (items.Length == 2)
            Order(items, 0, 1, compare);
        else if (items.Length == 3)
            OrderThree(items, 0, 1, 2, compare);
        else
            InsertionSort(items, compare);
    }

    static void Order<T>(Span<T> items, int first, int second, Comparison<T> compare)
    {
        if (compare(items[first], items[second]) > 0)
            Swap(items, first, second);
    }

    static void OrderThree<T>(Span<T> items, int first, int second, int third, Comparison<T> compare)
    {
        Order(items, first, second, compare);
        Order(items, first, third, compare);
        Order(items, second, third, compare);
    }

    static void Swap<T>(Span<T> items, int a, int b) => (items[a], items[b]) = (items[b], items[a]);

    static void InsertionSort<T>(Span<T> items, Comparison<T> compare)
    {
        for (var i = 1; i < items.Length; i++)
        {
            var item = items[i];
            var place = i;
            for (; place > 0 && compare(item, items[place - 1]) < 0; place--)
                items[place] = items[place - 1];
            items[place] = item;
        }
    }

    /// <summary>Splits at the median of the first, middle and last entry, and returns where that entry ended up.</summary>
    static int Partition<T>(Span<T> items, Comparison<T> compare)
    {
        var last = items.Length - 1;
        var middle = last / 2;
        OrderThree(items, 0, middle, last, compare);

        var pivot = items[middle];
        var left = 0;
        var right = last - 1;
        Swap(items, middle, right);
        while (left < right)
        {
            while (left < last - 1 && compare(items[++left], pivot) < 0) { }
            while (right > 0 && compare(pivot, items[--right]) < 0) { }
            if (left < right)
                Swap(items, left, right);
        }
        Swap(items, left, last - 1);
        return left;
    }

    static void HeapSort<T>(Span<T> items, Comparison<T> compare)
    {
        for (var root = items.Length / 2 - 1; root >= 0; root--)
            SiftDown(items, root, compare);
        for (var end = items.Length - 1; end > 0; end--)
        {
            Swap(items, 0, end);
            SiftDown(items[..end], 0, compare);
        }
    }

    static void SiftDown<T>(Span<T> items, int root, Comparison<T> compare)
    {
        var item = items[root];
        while (2 * root + 1 < items.Length)
        {
            var child = 2 * root + 1;
            if (child + 1 < items.Length && compare(items[child], items[child + 1]) < 0)
                child++;
            if (compare(item, items[child]) >= 0)
                break;
            items[root] = items[child];
            root = child;
        }
        items[root] = item;
    }
}
