// The JVM uses SIGSEGV internally. With g++ 12, the leak check crashes if a library's thread-local variables start at a
// page boundary; it finds their pointers without intercepting __tls_get_addr, too. The suppressed libraries never free
// what they need until the end.
extern "C" {
const char* __asan_default_options() { return "handle_segv=0:intercept_tls_get_addr=0"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }
const char* __lsan_default_suppressions() {
    return "leak:libjvm.so\n"
           "leak:libEGL\n"
           "leak:libGL\n"
           "leak:_dri.so\n"
           "leak:libgallium\n"
           "leak:libdbus\n";
}
}
