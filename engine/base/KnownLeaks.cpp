/// What the leak sanitizer would blame on us. Its runtime asks for this by name.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig.so\n"      // keeps what it has loaded, behind offsets that are no pointers
         "leak:xmlParseEntityValue\n";  // librsvg never frees the entities of an SVG
}

extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
