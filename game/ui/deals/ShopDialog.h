#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// A window of the shops that is as high as what stands in its column "body". Its template begins with
/// `<ShopSheet with="…">`.
class ShopDialog : public QxWindow {
 protected:
  /// When it is filled, and again if that changes.
  void FitToBody();

 private:
  Link<Object> body{this, "body"};
};

/// What is so now, and will be after a deal: a count, or a time. The item gives the icon; it may be none.
class ChangeLine : public Component {
 public:
  void Show(const std::string& what, std::int64_t before, std::int64_t after);
  void Show(const std::string& what, ItemID item, std::int64_t before, std::int64_t after);
  void Show(const std::string& what, ItemID item, const std::string& before, const std::string& after);

 private:
  Link<Image> icon{this, "icon"};
  Link<Label> caption{this, "caption"}, before_text{this, "before"}, after_text{this, "after"};
};

/// A button with a `ButtonMask` named "mask" in it: grey and deaf while it is not lit.
void LightButton(const Ref<QxButton>& button, bool lit);
/// A page of the content server in a window of its own, over everything in the `Overlay`.
void OpenShopPage(const std::string& html_name);
/// What the law wants said wherever money or stones are spent.
void OpenLegalNotice();

}  // namespace velumen
