package com.tencent.tmgp.veskysdk;

import java.util.List;
import java.util.Map;
import java.util.TreeMap;
import java.util.Vector;

/** The kit's test activity. */
class PlatformTest {
    static class Login {
        int ret = -1, flag, platform;
        String msg, open_id, pf, pf_key;
        Vector<Object> token = new Vector<>();
    }

    /** Calls each native method, and returns what they answered. */
    static String callAll() {
        Login record = new Login();
        String answers = List.of(getVersion(), getChannelId(), getRegisterChannelId(), getPf(), getPfKey(),
                isPlatformInstalled(1), isPlatformInstalled(2), getPlatformAppVersion(2), switchUser(true),
                getLoginRecord(record), record.ret, record.flag, record.msg, record.platform, record.open_id, record.pf,
                record.pf_key, record.token).toString();
        login(2);
        queryUserInfo(1);
        recharge("区", "60", true, new byte[] {'a', 'b', 'c'}, 2, "more");
        buyGoods("zone", "goods", new byte[] {'a'}, 500, null);
        reportEvent("event", new TreeMap<>(Map.of("a", "一", "b", "\uD83D\uDE80")), true);
        testNativeCrash();
        logout();
        return answers;
    }

    static native String getVersion();
    static native String getChannelId();
    static native String getRegisterChannelId();
    static native String getPf();
    static native String getPfKey();
    static native boolean isPlatformInstalled(int platform);
    static native String getPlatformAppVersion(int platform);
    static native void login(int platform);
    static native void logout();
    static native boolean switchUser(boolean flag);
    static native void queryUserInfo(int platform);
    static native int getLoginRecord(Login record);
    static native void recharge(String zone, String amount, boolean canChange, byte[] picture, int length, String extras);
    static native void buyGoods(String zone, String goods, byte[] picture, int length, String extras);
    static native void reportEvent(String name, Map<String, String> parameters, boolean realTime);
    static native void testNativeCrash();
}
