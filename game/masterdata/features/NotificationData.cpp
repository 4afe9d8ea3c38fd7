/*
 * Turns the stored date strings of a notification into dates and back, and picks its texts. An
 * overwriting text comes before the one from the language dictionary. The smallest date stands for
 * a missing or unreadable one, and isLoop depends on that for the end date.
 */
#include "game/masterdata/features/NotificationData.h"

#include "game/masterdata/language/LanguageLoader.h"

namespace {

// Has no fractions of a second, so a date set and read again is cut to whole seconds.
constexpr auto datePattern = "yyyy/MM/dd HH:mm:ss";

}  // namespace

engine::DateTime NotificationInformation::BeginDate() const {
    return engine::parseDate(dateBegin).value_or(engine::DateTime::min());
}

engine::DateTime NotificationInformation::EndDate() const {
    return engine::parseDate(dateEnd).value_or(engine::DateTime::min());
}

void NotificationInformation::SetBeginDate(engine::DateTime bd) {
    dateBegin = engine::formatDate(bd, datePattern);
}

void NotificationInformation::SetEndDate(engine::DateTime ed) {
    dateEnd = engine::formatDate(ed, datePattern);
}

std::string NotificationInformation::GetTitle() const {
    return overwriteTitle.empty() ? LanguageLoader::GetCaption(title) : overwriteTitle;
}

std::string NotificationInformation::GetContent() const {
    return overwriteContent.empty() ? LanguageLoader::GetCaption(content) : overwriteContent;
}

// A new special group must be added here as well as getting its own test.
bool NotificationInformation::isSpecialCase() const {
    return IsAPmax() || IsExpeditionDone() || IsExpeditionEvent() || IsTaskDateEnd() ||
           IsTaskEventDateEnd() || IsTaskDailyDateEnd() || IsTaskEventDailyDateEnd();
}
