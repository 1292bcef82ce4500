// A process with a Java machine and the address sanitizer: Java lives on segmentation faults, which it handles itself,
// and never frees what it needs to the end.
extern "C" {
const char* __asan_default_options() { return "handle_segv=0"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }
const char* __lsan_default_suppressions() { return "leak:libjvm.so"; }
}
