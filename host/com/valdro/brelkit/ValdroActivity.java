package com.valdro.brelkit;

import java.io.IOException;
import java.lang.ProcessBuilder.Redirect;
import java.net.URLEncoder;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.ArrayList;
import java.util.List;
import java.util.Map;

/**
 * The phone's services for the game: network, sign-in, word filter, videos, analytics, sharing.
 *
 * <p>The game finds these methods by name and signature, calls them on its main thread and expects the result at once.
 * What takes time is reported later, through the native methods, on the worker's thread. Misspelt names are part of
 * the interface.
 */
public final class ValdroActivity extends Device {
    private static ValdroActivity activity;

    private final Path folder;
    private final boolean isDesktop;
    private final List<String> servers = new ArrayList<>();
    private int pingSeries;
    private volatile boolean isLeaving; // for two seconds after the first exitGame()

    private ValdroActivity(Path folder, boolean isDesktop, boolean polled) throws IOException {
        super(folder, polled);
        this.folder = folder.toAbsolutePath();
        this.isDesktop = isDesktop;
    }

    /** Starts the activity with the profile in this folder and loads the game library. */
    public static void start(String folder, String game, boolean isDesktop, boolean polled) throws IOException {
        activity = new ValdroActivity(Path.of(folder), isDesktop, polled);
        System.load(game);
    }

    /** No callback reaches the game after this returns. */
    public static void end() throws InterruptedException {
        activity.worker.end();
    }

    public static Object getObj() {
        return activity;
    }

    // Callbacks, implemented by the game.

    public static native void PingTestResult(String host);
    public static native void getLoginResult(String identity);
    public static native void uploadThirdPartyUserName(String name);
    public static native void onPingResult(int milliseconds);
    public static native void VideoShowed();
    public static native void WatchedVedio(boolean watched);
    public static native void AdShowed();
    public static native void AdClosed();
    public static native void checkWordsResult(boolean allowed, String text);
    public static native void shareResult(boolean shared);
    public static native void onNetStateChanged(String state);
    public static native void onDeepLinkResult(String link);
    public static native void getTaskReward(String kind, int amount);
    public static native void pauseTessoGame();
    public static native void resumeTessoGame();

    /** Ends the main loop, and with it the program. */
    private static native void quit();
    /** Shows a message of the host over the game for two seconds. */
    private static native void showToast(String text);

    // Device and network.

    public boolean isNetworkConnected() { return answer(network, "isNetworkConnected"); }
    public void openNetworkSetting() { log("openNetworkSetting"); }
    public String getUniquePsuedoID() { return answer(profile.get("deviceId"), "getUniquePsuedoID"); }
    public String getAndroidId() { return answer(profile.get("androidId"), "getAndroidId"); }
    public boolean isMirdelHuaWei() { return answer(false, "isMirdelHuaWei"); }

    public String getEncodeString(String text) {
        return answer(URLEncoder.encode(text, StandardCharsets.UTF_8), "getEncodeString", text);
    }

    /** The game passes its servers one by one, then waits for the name of the fastest: here always the first. */
    public void addServerUrl(String host, boolean last) {
        log("addServerUrl", host, last);
        servers.add(host);
        if (!last) return;
        final String fastest = servers.get(0);
        servers.clear();
        schedule("PingTestResult", () -> {
            if (network && serversAnswer) PingTestResult(fastest);
        });
    }

    // Sign-in and consent.

    public void tobrinLoginWithThirdPartyAccount() { signIn("tobrinLoginWithThirdPartyAccount"); }
    public void loginWithFacebook() { signIn("loginWithFacebook"); }
    public void loginWithWeiXin() { signIn("loginWithWeiXin"); }

    private void signIn(String method) {
        log(method);
        schedule("getLoginResult", () -> {
            if (!signsIn) {
                getLoginResult("");
                return;
            }
            getLoginResult(profile.identity());
            uploadThirdPartyUserName(profile.get("name"));
        });
    }

    public boolean isAgreePrivacyPolicy() {
        return answer(Boolean.valueOf(profile.get("consent")), "isAgreePrivacyPolicy");
    }

    public void setAgreePrivacyPolicy() {
        log("setAgreePrivacyPolicy");
        setConsent(true);
    }

    public void showUserProtocolDetail() {
        log("showUserProtocolDetail");
        openPage("pages/terms.html");
    }

    public void showPrivacyPolicyDetail() {
        log("showPrivacyPolicyDetail");
        openPage("pages/privacy.html");
    }

    // Word filter, feature switches, touch, ping.

    public boolean couldUseWords() { return answer(wordsAllowed, "couldUseWords"); }

    /** Feature switches. A desktop has no social platform and no user centre. */
    public boolean getSwitchCn(String name) {
        final boolean needsPlatform = name.equals("community") || name.equals("userCenter");
        return answer(!(isDesktop && needsPlatform), "getSwitchCn", name);
    }

    /** Only logged: the window always delivers multi-touch. The tutorial match needs it without asking for it. */
    public void setMultiTouchEnable(boolean on) { log("setMultiTouchEnable", on); }

    public void checkWords(String text) {
        log("checkWords", text);
        schedule("checkWordsResult", () -> checkWordsResult(!isRefused(text), text));
    }

    /** Starts or stops periodic pings. A new series replaces the old one. */
    public synchronized void enablePing(boolean on, String host) {
        log("enablePing", on, host);
        final int series = ++pingSeries;
        if (on) schedule("onPingResult", () -> reportPing(series, host));
    }

    private void reportPing(int series, String host) {
        final int time = ping(host); // blocks, so outside the lock
        synchronized (this) {
            if (series != pingSeries) return;
            if (time >= 0) onPingResult(time);
            schedule("onPingResult", () -> reportPing(series, host));
        }
    }

    // Videos and interstitials.

    public boolean hasVideoWithPage(String page) { return answer(videoReady, "hasVideoWithPage", page); }

    /** Reports VideoShowed even without a video: until then the game shows a spinner. */
    public void playVideoWithPage(String page) {
        log("playVideoWithPage", page);
        schedule("VideoShowed", () -> {
            VideoShowed();
            schedule("WatchedVedio", () -> WatchedVedio(videoReady && videoWatched));
        });
    }

    public void showInterstitial(String page) {
        log("showInterstitial", page);
        schedule("AdShowed", () -> {
            AdShowed();
            schedule("AdClosed", ValdroActivity::AdClosed);
        });
    }

    // Analytics and leaderboard.

    public void trackEvent(String name, Map<?, ?> properties) { log("trackEvent", name, properties); }
    public void trackUserSet(Map<?, ?> properties) { log("trackUserSet", properties); }
    public void trackAjustEvent(String token) { log("trackAjustEvent", token); }
    public void setLevel(int matches) { log("setLevel", matches); }
    public void submitScore(String board, int trophies) { log("submitScore", board, trophies); }

    // Leaving the game, sharing, the rest.

    /** Exits on the second press within two seconds: players who close pop-ups by key may press once too often. */
    public void exitGame() {
        log("exitGame");
        if (isLeaving) {
            worker.after(0, ValdroActivity::quit);
            return;
        }
        isLeaving = true;
        worker.after(0, () -> showToast("再按一次退出游戏"));
        worker.after(2000, () -> isLeaving = false);
    }

    public void openUrl(String address) {
        log("openUrl", address);
        openPage(address);
    }

    /** Opens a web page, or one that is bundled with this program, in the desktop's browser. */
    private void openPage(String address) {
        final boolean isOwn = address.matches("pages/\\w+\\.html");
        if (!isDesktop || !isOwn && !address.matches("(?i)https?://.*")) return;
        worker.after(0, () -> {
            try {
                new ProcessBuilder("xdg-open", isOwn ? unpack(address) : address)
                        .redirectOutput(Redirect.DISCARD).redirectError(Redirect.DISCARD)
                        .start().onExit().thenAccept(opener -> {
                            if (opener.exitValue() != 0) showMissingBrowser();
                        });
            } catch (IOException noDesktop) {
                showMissingBrowser();
            }
        });
    }

    private void showMissingBrowser() {
        worker.after(0, () -> showToast("没有浏览器能打开这个页面"));
    }

    private String unpack(String page) throws IOException {
        final Path file = folder.resolve(Path.of(page).getFileName());
        try (var text = ValdroActivity.class.getResourceAsStream("/" + page)) {
            Files.copy(text, file, StandardCopyOption.REPLACE_EXISTING);
        }
        return file.toString();
    }

    public void shareToPlatform(int platform, String link) {
        log("shareToPlatform", platform, link);
        schedule("shareResult", () -> shareResult(true));
    }

    public void followWeChat() { log("followWeChat"); }
    public void showUserCenter() { log("showUserCenter"); }
    /** Removes a notification, despite its name. */
    public void addLocalNotification(int id) { log("addLocalNotification", id); }
    public void openPush() { log("openPush"); }
    public void rate() { log("rate"); }

    // Methods that the game doesn't call at present.

    public boolean hasNetworkPermission() { return answer(true, "hasNetworkPermission"); }
    public boolean isPushOpen() { return answer(true, "isPushOpen"); }
    public boolean isLotteryEnalbe() { return answer(true, "isLotteryEnalbe"); }
    public String getCountryCode() { return answer("cn", "getCountryCode"); }
    public String getAndroidPackageName() { return answer("com.valdro.brelkit", "getAndroidPackageName"); }
    public String getmdImei() { return answer("", "getmdImei"); }
    public String getmdAndroidId() { return answer("", "getmdAndroidId"); }
    public String getmdOaid() { return answer("", "getmdOaid"); }
    public String getmyAndroidId() { return answer("", "getmyAndroidId"); }
    public void closeHomeAd() { log("closeHomeAd"); }
    public void hideBanner() { log("hideBanner"); }
    public void callUpDialog(int dialog) { log("callUpDialog", dialog); }
    public void sendSuggestion(String text) { log("sendSuggestion", text); }
    public void showLeaderboard(String board) { log("showLeaderboard", board); }
    public void trackUserAdd(Map<?, ?> properties) { log("trackUserAdd", properties); }
    public void trackUserSetOnce(Map<?, ?> properties) { log("trackUserSetOnce", properties); }

    public void shareWebPage(String title, String description, String picture, String link, int platform) {
        log("shareWebPage", title, description, picture, link, platform);
        schedule("shareResult", () -> shareResult(true));
    }

    /** Logs a call and returns its result. */
    private <T> T answer(T value, String method, Object... arguments) {
        log(method, arguments);
        return value;
    }
}
