/*
 * Fills a speech bubble with a name and a line, fits its height to the text and makes it visible
 * through its canvas group.
 */
#include "game/home/partner/SpeechBubble.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<SpeechBubble> registered;

constexpr float kLeastHeight = 128.2f;

}  // namespace

void SpeechBubble::Show(std::string_view speaker, std::string_view line) {
  CharaName->SetText(speaker);
  CharaSerifu->SetText(line);
  const float height = CharaSerifu->PreferredHeight(CharaSerifu->Node().place.Size().x);
  Node().place.SetHeight(std::max(height + room, kLeastHeight));
  Group()->SetAlpha(1);
}

Ref<CanvasGroup> SpeechBubble::Group() const { return Node().Find<CanvasGroup>(); }

}  // namespace velumen
