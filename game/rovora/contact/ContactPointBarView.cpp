/*
 * Draws the balance of contact points as a bar, a second bar for what exceeds the maximum, a text
 * and the time to the next point.
 */
#include "game/rovora/contact/ContactPointBarView.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<ContactPointBarView> registered;

}  // namespace

void ContactPointBarView::SetPointBarInfo(const ContactPointData& points) {
  const float share =
      points.MaxPoint > 0 ? static_cast<float>(points.CurrentPoint) / static_cast<float>(points.MaxPoint) : 0;
  // With 6 of 5 points the share is 1.2, so the overflow image gets 0.2.
  _pointBarImage->SetFillAmount(share);
  _pointBarOverflowImage->SetFillAmount(share - 1);
  _pointText->SetText(Format("{0}/{1}", points.CurrentPoint, points.MaxPoint));
  _recoveryTimeText->Node().SetActive(points.RecoveryTime.has_value());
  const TimeSpan left = std::max(points.RecoveryTime.value_or(TimeSpan{}), TimeSpan{});
  // Minutes are not wrapped into hours: 75 minutes are told as 75.
  _recoveryTimeText->SetText(Localized("CONTACT_NEXT_POINT", left.ticks / TimeSpan::kMinute, left.Seconds()));
}

}  // namespace velumen
