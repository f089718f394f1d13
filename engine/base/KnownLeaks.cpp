/// What the leak sanitizer would blame on us. Its runtime asks for this by name.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig.so\n"           // keeps what it has loaded, behind offsets that are no pointers
         "leak:libWPEWebKit\n"               // points at it from a heap of its own, which is not searched
         "leak:_dri.so\n"                    // the graphics driver keeps what it has compiled
         "leak:libgallium\n"                 // so it is called on Debian 13
         "leak:xmlParseEntityValue\n"        // librsvg never frees the entities of an SVG
         "leak:librsvg-2.so\n"               // its own threads live on, and the search can miss their memory,
         "leak:__cxa_thread_atexit_impl\n";  // with what they would do at their end
}

extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
