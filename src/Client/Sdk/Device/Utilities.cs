namespace Courtlark.Client;

public static class Utilities
{
    /// <summary>Metres.</summary>
    const float LINE_WIDTH = 0.02f;

    /// <summary>The measures of an Android display, read at their first use; 0 elsewhere.</summary>
    public static class DisplayMetricsAndroid
    {
        static DisplayMetricsAndroid()
        {
            if (NativeSide.Current.IsAvailable)
                Read();
        }

        public static float Density { get; set; }
        public static int DensityDPI { get; set; }
        public static int HeightPixels { get; set; }
        public static int WidthPixels { get; set; }
        public static float ScaledDensity { get; set; }
        public static float XDPI { get; set; }
        public static float YDPI { get; set; }

        /// <summary>A field of a Java object is read like a method of its name.</summary>
        static void Read()
        {
            var metrics = NativeSide.Create("android.util.DisplayMetrics");
            NativeObject.Activity.Call<NativeObject>("getWindowManager")?.Call<NativeObject>("getDefaultDisplay")?.Call("getMetrics", metrics);
            (Density, ScaledDensity, DensityDPI) = (metrics.Call<float>("density"), metrics.Call<float>("scaledDensity"), metrics.Call<int>("densityDpi"));
            (WidthPixels, HeightPixels) = (metrics.Call<int>("widthPixels"), metrics.Call<int>("heightPixels"));
            (XDPI, YDPI) = (metrics.Call<float>("xdpi"), metrics.Call<float>("ydpi"));
        }
    }

    /// <summary>Shows a level circle as a polygon among the developers' markers.</summary>
    public static void DrawCycle(Vector3 origin, float radius, int iSection)
    {
        for (var i = 0; iSection >= 3 && i < iSection; i++)
        {
            var side = Corner(i + 1) - Corner(i);
            DebuggerEx.Instance?.DrawVector($"Cycle{i}", Corner(i), side, Color.White, LINE_WIDTH);
        }

        Vector3 Corner(int i) => origin + radius * new Vector3(MathF.Cos(MathF.Tau / iSection * i), 0, MathF.Sin(MathF.Tau / iSection * i));
    }
}
