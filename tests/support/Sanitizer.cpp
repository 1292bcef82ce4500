// Java lives on segmentation faults, which it handles itself; Java and the graphics driver never free what they need to
// the end. When the thread-local variables of a library lie at the start of a page, g++ 12 mistakes their place, and
// the search for leaks crashes; it finds what they hold without being told of them, too.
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
