#pragma once

#include <memory>
#include <string_view>

#include "engine/templates/Recipe.h"

namespace velumen {

class Templates;

/// Writes a template out: the templates that it uses, their parameters, its styles and its places. Throws
/// `TemplateError`.
std::unique_ptr<Recipe> Compile(Templates& templates, std::string_view name, bool tall);

}  // namespace velumen
