package kr.co.tolvane;

import java.util.Arrays;
import java.util.Locale;
import java.util.stream.Collectors;

/** The app's activity as the library sees it. It notes each call that arrives as "name(first|second)". */
public class Vesk {
    public static String heard = "";
    public static String answer = "";
    public static boolean throwing = false;

    public static void load(String library) { System.load(library); }
    public static void speak(String language) { Locale.setDefault(new Locale(language)); }

    static String hear(Object... arguments) {
        String method = StackWalker.getInstance().walk(frames -> frames.skip(1).findFirst().get().getMethodName());
        heard += method + Arrays.stream(arguments).map(String::valueOf).collect(Collectors.joining("|", "(", ")"));
        if (throwing)
            throw new IllegalStateException();
        return answer;
    }

    /** Java's own idea of the text that the test sends in UTF-8. */
    public static String allScripts() { return "Grüße 제국 帝国 Империя \uD83D\uDE80 \u0000!"; }
    public static String halfAPair() { return "a\uD83Db"; }

    public static void javaFacebookInit() { hear(); }
    public static void javaFacebookLogin() { hear(); }
    public static void javaFacebookGetUserInfo() { hear(); }
    public static void javaFacebookGetFriendInfo() { hear(); }
    public static void javaFacebookLogout() { hear(); }
    public static void javaFacebookShowFriendInvite() { hear(); }
    public static void javaGoogleLogin(String a) { hear(a); }
    public static void javaGoogleLogout() { hear(); }
    public static String javaIsGoogleConnected() { return hear(); }
    public static void javaAmazonLogin() { hear(); }
    public static void javaAmazonLogout() { hear(); }
    public static void javaQsdkLogin() { hear(); }
    public static void javaQsdkLogout() { hear(); }
    public static void javaQsdkSetRoleInfo(String a, String b, String c, String d, String e, String f, String g,
            String h, String i, String j, String k, int l) { hear(a, b, c, d, e, f, g, h, i, j, k, l); }
    public static String javaQsdkIsShowExitDialog() { return hear(); }
    public static void javaQsdkExit() { hear(); }
    public static String javaIsNetworkConnected() { return hear(); }
    public static String javaGetMarketType() { return hear(); }
    public static String javaGetQsdkChannelType() { return hear(); }
    public static String javaGetLoginInfo() { return hear(); }
    public static void javaAddShortcut() { hear(); }
    public static void javaPermissionSetting() { hear(); }
    public static void javaRegisterPush(String a, int b) { hear(a, b); }
    public static void javaPlayVideo(String a) { hear(a); }
    public static void javaRemoveVideoForce(String a) { hear(a); }
    public static void buyItem(int a, String b, int c, String d, String e) { hear(a, b, c, d, e); }
    public static void javaQsdkPay(String a, String b, String c, String d, String e, String f, String g, String h,
            String i, int j, int k) { hear(a, b, c, d, e, f, g, h, i, j, k); }
    public static void javaDmmGamePay(String a, String b, String c, String d, String e, String f, int g, int h,
            int i) { hear(a, b, c, d, e, f, g, h, i); }
    public static void javaIapBuyFinish() { hear(); }
    public static void javaOpenUrl(String a) { hear(a); }
    public static void javaShowWebNotice(String a) { hear(a); }
    public static void javaHideWebNotice() { hear(); }
    public static void javaShowUpdatePage() { hear(); }
    public static void javaShowReviewPage() { hear(); }
    public static void javaShowOtherGame() { hear(); }
    public static void javaShowOfferwall(int a, String b) { hear(a, b); }
    public static void javaShowPartnerNotice(int a, int b, String c) { hear(a, b, c); }
    public static void javaShowLeaderBoard() { hear(); }
    public static void javaShowAchievements() { hear(); }
    public static void javaAcquireAchievement(String a) { hear(a); }
    public static void javaLeaderboardScoreUpdate(int a) { hear(a); }
    public static void javaSingularRevenue(String a, double b, int c, int d, int e, int f) { hear(a, b, c, d, e, f); }
    public static void javaSingularEvent(String a, String b, int c, int d, int e, int f) { hear(a, b, c, d, e, f); }

    // Methods of the publisher edition's activity object.
    public void showYsdkToastTips(String a) { hear(a); }
    public void showDiffLogin() { hear(); }
    public void letUserLogout() { hear(); }

    public static native void nativeModuleSetState(int state);
    public static native int nativeModuleGetState();
    public static native void nativeModuleRunFuncCallback();
    public static native void nativeModuleRunFailFuncCallback();
    public static native void nativeModuleSetLocalUserInfo(String id, String name, String second, String token, String code);
    public static native void nativeModuleSetGoogleLoginInfo(String id, String name, String token);
    public static native void nativeModuleSetAmazonLoginInfo(String id, String name, String token);
    public static native void nativeModuleSetQsdkLoginInfo(String id, String name, String token);
    public static native void nativeModuleSetFriendInfo(String list);
    public static native void nativeModuleSetToken(String first, String second);
    public static native void nativeGoogleLogout();
    public static native void nativeRequestBuyItem(String receipt, String mac, int item, String sign, String rec);
    public static native void nativeRequestBuyItemAmazon(int item, String receipt, String user);
    public static native void nativeRequestBuyItemTStore(int item, String txid, String signdata);
    public static native void nativeRequestBuyItemDmm(String receipt, int item);
    public static native void nativeRequestBuyItemQsdk(String sdkOrder, String cpOrder, String extras);
    public static native void nativeSetButtonEnable();
    public static native void nativeBackEnable();
    public static native void nativeShowInAppError();
    public static native void nativeShowTapjoyErrorPopup();
    public static native void nativeModuleGoTitle(int reason);
    public static native void nativeModuleTerminate();
    public static native String nativeInitPush();
    public static native void nativeOnRemoveVideo(int musicGoesOn);
    public static native String nativePlayBGM();
    public static native void nativeSetWebNoticeDateAndHide();
    public static native String nativeGetTerm(String key);
    public static native void nativePermissionDenied();

    public static native boolean nativeInit(int width, int height, String[] assets, String home);
    public static native boolean nativeRender();
    public static native void nativeTouch(int phase, int finger, float x, float y);
    public static native void nativeBackKey();
    public static native void nativeOnPause();
    public static native void nativeOnResume();
    public static native void nativeOnDestroy();
}
