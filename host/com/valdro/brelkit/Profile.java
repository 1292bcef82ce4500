package com.valdro.brelkit;

import java.io.FileInputStream;
import java.io.IOException;
import java.io.InputStreamReader;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.HexFormat;
import java.util.Properties;

/** The player's identity on this device. Missing values are generated once and saved. */
final class Profile {
    private final Path file;
    private final Properties values = new Properties();

    Profile(Path folder) throws IOException {
        file = Files.createDirectories(folder).resolve("profile.properties");
        if (Files.exists(file)) {
            // This reader replaces invalid characters; Files.newBufferedReader() would fail on them.
            try (var reader = new InputStreamReader(Files.newInputStream(file), StandardCharsets.UTF_8)) {
                values.load(reader);
            } catch (IllegalArgumentException damaged) {
                System.err.println(file + " is damaged: " + damaged.getMessage());
            }
        }
        final int known = values.size();
        values.putIfAbsent("deviceId", randomHex(16));
        values.putIfAbsent("androidId", randomHex(8));
        values.putIfAbsent("openId", "local-" + randomHex(16));
        values.putIfAbsent("name", "Player" + (1000 + Integer.parseInt(randomHex(2), 16) % 9000));
        values.putIfAbsent("picture", "");
        values.putIfAbsent("consent", "false");
        if (values.size() > known) save();
    }

    synchronized String get(String key) {
        return values.getProperty(key);
    }

    synchronized void set(String key, String value) {
        values.setProperty(key, value);
        try {
            save();
        } catch (IOException fault) {
            fault.printStackTrace();
        }
    }

    /** The result of a sign-in, as JSON. */
    String identity() {
        return "{\"name\":" + quoted("name") + ",\"openId\":" + quoted("openId")
                + ",\"picture\":" + quoted("picture") + "}";
    }

    private String quoted(String key) {
        final StringBuilder text = new StringBuilder("\"");
        for (char c : get(key).toCharArray()) {
            if (c < ' ' || c == '"' || c == '\\') text.append(String.format("\\u%04x", (int) c));
            else text.append(c);
        }
        return text.append('"').toString();
    }

    private void save() throws IOException {
        final Path fresh = file.resolveSibling("profile.new");
        try (var writer = Files.newBufferedWriter(fresh)) {
            values.store(writer, null);
        }
        Files.move(fresh, file, StandardCopyOption.ATOMIC_MOVE);
    }

    /** Reads the system's random source: Java's SecureRandom takes as long to start as the whole JVM. */
    private static String randomHex(int bytes) throws IOException {
        try (var random = new FileInputStream("/dev/urandom")) {
            return HexFormat.of().formatHex(random.readNBytes(bytes));
        }
    }
}
