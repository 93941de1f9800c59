package com.tencent.tmgp.edition;

/** The publisher edition's activity. */
class Vesk {
    static native void setYsdkActivity(Object activity);

    static void handOver() { setYsdkActivity(new kr.co.tolvane.Vesk()); }
    static void handOverOneWithoutMethods() { setYsdkActivity(new Object()); }
}
