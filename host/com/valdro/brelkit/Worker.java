package com.valdro.brelkit;

import java.util.ArrayList;
import java.util.List;

/** Runs scheduled jobs on its own thread. In tests, poll() replaces the clock. */
final class Worker extends Thread {
    private record Job(long time, Runnable work) {}

    private final List<Job> jobs = new ArrayList<>();
    private final boolean polled;
    private long now;
    private Job running;

    /** polled: time advances only by poll(). */
    Worker(boolean polled) {
        super("host");
        this.polled = polled;
        setDaemon(true);
        start();
    }

    /** Jobs due together run in call order. Inside a job, delays count from its due time, so a series doesn't drift. */
    synchronized void after(long delay, Runnable work) {
        final long time = (currentThread() == this ? running.time : now()) + delay;
        int place = jobs.size();
        while (place > 0 && jobs.get(place - 1).time > time) place--;
        jobs.add(place, new Job(time, work));
        notifyAll();
    }

    /** Sets the time and blocks until all jobs due by then have run. */
    synchronized void poll(long time) throws InterruptedException {
        now = time;
        notifyAll();
        while (isAlive() && (running != null || isDue())) wait();
    }

    void end() throws InterruptedException {
        interrupt();
        join();
    }

    @Override
    public void run() {
        try {
            while (true) run(next());
        } catch (InterruptedException end) {
            // end() was called.
        }
    }

    /** A callback that the game library lacks fails alone; later jobs still run. */
    private static void run(Job job) {
        try {
            job.work.run();
        } catch (RuntimeException | LinkageError fault) {
            fault.printStackTrace();
        }
    }

    private synchronized Job next() throws InterruptedException {
        running = null;
        notifyAll();
        while (!isDue()) {
            if (polled || jobs.isEmpty()) wait();
            else wait(Math.max(jobs.get(0).time - now(), 1)); // it may have become due just now; 0 would wait for ever
        }
        return running = jobs.remove(0);
    }

    private boolean isDue() {
        return !jobs.isEmpty() && jobs.get(0).time <= now();
    }

    private long now() {
        return polled ? now : System.nanoTime() / 1_000_000;
    }
}
