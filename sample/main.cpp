/*
 * Hands the command-line words after the program's name to RunCommand and returns its result.
 */
#include "sample/Command.h"

int main(int count, char** words) { return velumen::sample::RunCommand({words + 1, words + count}); }
