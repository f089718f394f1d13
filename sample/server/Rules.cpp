#include "sample/server/Rules.h"

#include <algorithm>
#include <iterator>

namespace velumen::sample {
namespace {

std::vector<Rule>& AllRules() {
  static std::vector<Rule> all;
  return all;
}

}  // namespace

Rules::Rules(std::initializer_list<Rule> rules) {
  for (const Rule& rule : rules) {
    if (rule.when == Rule::When::Asked && !FindRules(rule.when, rule.path).empty())
      throw std::logic_error("The sample server has two rules for " + rule.path);
    AllRules().push_back(rule);
  }
}

std::vector<Rule> FindRules(Rule::When when, std::string_view path) {
  std::vector<Rule> found;
  std::ranges::copy_if(AllRules(), std::back_inserter(found),
                       [&](const Rule& rule) { return rule.when == when && rule.path == path; });
  return found;
}

}  // namespace velumen::sample
