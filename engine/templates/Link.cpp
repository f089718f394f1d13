/*
 * Fills the links that need no type parameter and words the complaint of those that stay empty;
 * each `Fill` gets its member as a plain `Field` and casts it back.
 */
#include "engine/templates/Link.h"

#include "engine/base/TypeName.h"
#include "engine/values/Format.h"

namespace velumen {

void Field::ComplainUnfilled(const Attributes& attributes, const std::type_info& wanted) const {
  attributes.Complain(Format("the link '{0}' finds no {1}", name, TypeName(wanted)));
}

void TemplateLink::Fill(Field& field, Attributes& attributes) {
  auto& self = static_cast<TemplateLink&>(field);
  self.recipe = attributes.FindTemplate(self.name);
  // There is no optional form of this link, so finding nothing is a fault.
  if (!self) self.ComplainUnfilled(attributes, typeid(Template));
}

void PictureList::Fill(Field& field, Attributes& attributes) {
  auto& self = static_cast<PictureList&>(field);
  static_cast<std::vector<std::string>&>(self) = attributes.PictureNames(self.name);
}

}  // namespace velumen
