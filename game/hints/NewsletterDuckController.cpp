/*
 * Shows the hint until the player opens the newsletter in the current major and minor version.
 * Started compares the saved version with the running one; a tap saves the running one, opens the
 * popup and hides the hint.
 */
#include "game/hints/NewsletterDuckController.h"

#include "engine/reflection/Fields.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"

using Kivorra::SavedData;
using Kivorra::SystemUtils;

namespace VidorudIvode {

namespace {

constexpr const char* NEWSLETTER_SEEN_VERSION = "newsletter_seen_version";

/// "2.14.3" gives "2.14".
std::string MajorAndMinor(const std::string& version)
{
    const size_t major = version.find('.');
    // Without a second dot the search yields npos and substr keeps the whole text, so "2.14" stays
    // as it is.
    return major == version.npos ? version : version.substr(0, version.find('.', major + 1));
}

} // namespace

void NewsletterDuckController::Fields(engine::FieldVisitor& f)
{
    f("hintAnimation", hintAnimation);
    f("newsletterPopup", newsletterPopup);
    f("btn", btn);
}

void NewsletterDuckController::Started()
{
    btn->OnClick.Add(this, &NewsletterDuckController::OnButtonTapped);
    const std::string seen = MajorAndMinor(SavedData::GetString(NEWSLETTER_SEEN_VERSION));
    if (seen.empty() || seen != MajorAndMinor(SystemUtils::GetVersion()))
        hintAnimation->Show();
    else
        hintAnimation->Hide();
}

void NewsletterDuckController::OnButtonTapped()
{
    // The full version is saved and shortened on reading: after 2.14.3, 2.14.4 brings no hint but
    // 2.15.0 does.
    SavedData::SetString(NEWSLETTER_SEEN_VERSION, SystemUtils::GetVersion());
    newsletterPopup->SetActive(true);
    hintAnimation->Hide();
}

} // namespace VidorudIvode
