package com.valdro.brelkit;

import java.io.FileInputStream;
import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.HexFormat;
import java.util.Properties;

/** Who the player of this device is. What a new profile lacks is made up once and then stays. */
final class Profile {
    private final Path file;
    private final Properties values = new Properties();

    Profile(Path folder) throws IOException {
        file = Files.createDirectories(folder).resolve("profile.properties");
        if (Files.exists(file)) {
            try (var reader = Files.newBufferedReader(file)) {
                values.load(reader);
            }
        }
        if (values.containsKey("deviceId")) return;
        values.put("deviceId", randomHex(16));
        values.put("androidId", randomHex(8));
        values.put("openId", "local-" + randomHex(16));
        values.put("name", "Player" + (1000 + Integer.parseInt(randomHex(2), 16) % 9000));
        values.put("picture", "");
        values.put("consent", "false");
        save();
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

    /** What the sign-in tells the game. */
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

    /** From the system's own source: Java's takes as long to wake up as the whole machine. */
    private static String randomHex(int bytes) throws IOException {
        try (var random = new FileInputStream("/dev/urandom")) {
            return HexFormat.of().formatHex(random.readNBytes(bytes));
        }
    }
}
