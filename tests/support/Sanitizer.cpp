// Java lives on segmentation faults, which it handles itself; Java and the graphics driver never free what they need to
// the end.
extern "C" {
const char* __asan_default_options() { return "handle_segv=0"; }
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
