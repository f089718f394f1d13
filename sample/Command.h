#pragma once

#include <string>
#include <vector>

namespace velumen::sample {

/// `tools/sample`: the sample world from the command line. Gives the exit code.
int RunCommand(std::vector<std::string> words);

}  // namespace velumen::sample
