package com.valdro.brelkit;

import java.io.IOException;
import java.io.PrintWriter;
import java.net.InetAddress;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Map;
import java.util.Set;
import java.util.StringJoiner;
import java.util.TreeMap;
import java.util.concurrent.ConcurrentHashMap;

/** The simulated phone: its profile, its behaviour, which tests can change, and the log of the game's calls. */
abstract class Device {
    protected final Profile profile;
    protected final Worker worker;
    private final PrintWriter calls;

    protected volatile boolean network = true;
    protected volatile boolean serversAnswer = true;
    private volatile int ping; // milliseconds; 0: measured
    protected volatile boolean signsIn = true;
    protected volatile boolean wordsAllowed = true;
    protected volatile boolean videoReady = true;
    protected volatile boolean videoWatched = true;
    private final Set<String> refusedWords = ConcurrentHashMap.newKeySet();

    /** Delay of each callback in milliseconds, counted from the game's call or the previous callback. */
    private final Map<String, Integer> delays = new ConcurrentHashMap<>(Map.of(
            "PingTestResult", 50,
            "getLoginResult", 200,
            "onPingResult", 1000,
            "VideoShowed", 300,
            "WatchedVedio", 1000,
            "AdShowed", 300,
            "AdClosed", 1000,
            "checkWordsResult", 100,
            "shareResult", 200));

    Device(Path folder, boolean polled) throws IOException {
        profile = new Profile(folder);
        calls = new PrintWriter(Files.newBufferedWriter(folder.resolve("calls.log")), true);
        worker = new Worker(polled);
        if (polled) ping = 30;
    }

    /** Schedules work that calls this callback on the worker's thread, after the callback's delay. */
    protected void schedule(String callback, Runnable work) {
        worker.after(delays.get(callback), work);
    }

    protected boolean isRefused(String text) {
        return refusedWords.stream().anyMatch(text::contains);
    }

    /** Round trip to this host in milliseconds; -1 when it can't be reached. */
    protected int ping(String host) {
        if (!network) return -1;
        if (ping > 0) return ping;
        final long start = System.nanoTime();
        try {
            if (!InetAddress.getByName(host).isReachable(1000)) return -1;
        } catch (IOException unknown) {
            return -1;
        }
        return (int) ((System.nanoTime() - start) / 1_000_000) + 1;
    }

    /** Writes a call of the game to calls.log, one line each. */
    protected void log(String method, Object... arguments) {
        final StringJoiner line = new StringJoiner(", ", method + "(", ")");
        for (Object argument : arguments) {
            line.add((argument instanceof Map<?, ?> map ? new TreeMap<>(map) : argument).toString());
        }
        calls.println(line.toString().replace("\n", "\\n"));
    }

    /** Sets the time in milliseconds, and blocks until all callbacks due by then have run. */
    public void poll(int time) throws InterruptedException {
        worker.poll(time);
    }

    // Settings for tests.

    public void setNetwork(boolean on) {
        if (on == network) return;
        network = on;
        worker.after(0, () -> ValdroActivity.onNetStateChanged(on ? "wifi" : "none"));
    }

    public void setServersAnswer(boolean answer) { serversAnswer = answer; }
    public void setPing(int milliseconds) { ping = milliseconds; }
    public void setSignsIn(boolean succeeds) { signsIn = succeeds; }
    public void setOpenId(String openId) { profile.set("openId", openId); }
    public void setName(String name) { profile.set("name", name); }
    public void setConsent(boolean given) { profile.set("consent", String.valueOf(given)); }
    public void setWordsAllowed(boolean allowed) { wordsAllowed = allowed; }
    public void refuseWord(String word) { refusedWords.add(word); }
    public void setVideoReady(boolean ready) { videoReady = ready; }
    public void setVideoWatched(boolean toTheEnd) { videoWatched = toTheEnd; }
    public void setDelay(String callback, int milliseconds) { delays.put(callback, milliseconds); }

    // Events that tests can trigger.

    public void sendDeepLink(String link) { worker.after(0, () -> ValdroActivity.onDeepLinkResult(link)); }
    public void sendReward(String kind, int amount) { worker.after(0, () -> ValdroActivity.getTaskReward(kind, amount)); }
    public void sendPause() { worker.after(0, ValdroActivity::pauseTessoGame); }
    public void sendResume() { worker.after(0, ValdroActivity::resumeTessoGame); }
}
