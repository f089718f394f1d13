/*
 * Declares a choice of the next part in two components: the view makes a button object from its
 * template for each part, and the object hands its id back when pressed. The view passes that id
 * on to the caller once it has faded out.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// One part that can come next.
class PartSelectObject : public Component {
 public:
  void Initialize(IkuPartId id, const std::string& resinName, int partNo, const std::string& title,
                  Callback<IkuPartId> onClick);

 private:
  // Needs Initialize first, which sets both the id and the callback.
  void OnClickButton() { OnClickSelectButton(id); }

  Link<Image> partImage{this, "partImage"};
  Link<Label> resinName{this, "resinName"};
  Link<Label> partNo{this, "partNo"};
  Link<Label> title{this, "title"};
  Operation click{this, "Choose", &PartSelectObject::OnClickButton};
  IkuPartId id{};
  Callback<IkuPartId> OnClickSelectButton;
};

/// A choice among the parts that the server offers. Today's runs take the first without asking.
class PartSelectView : public Component {
 public:
  // The two lists belong together by index.
  void Show(const std::vector<IkuPartId>& partId, const std::vector<std::string>& partName,
            const std::string& resinName, int nextPartNo, Callback<IkuPartId> onFinish);

 private:
  void OnClickSelectButton(IkuPartId id);
  void OnClickInterruptButton();

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<Object> partSelectObjParent{this, "partSelectObjParent"};
  TemplateLink choice{this, "choice"};
  Operation interrupt{this, "Interrupt", &PartSelectView::OnClickInterruptButton};
  // Replaced by each Show and called after the fade-out.
  Callback<IkuPartId> onFinish;
  // Serves both directions, so that one fade can be completed before the other starts.
  Tween fading;
};

}  // namespace velumen::Ikusei
