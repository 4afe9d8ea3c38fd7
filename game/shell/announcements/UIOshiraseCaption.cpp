/*
 * Fills the labels and the picture from one announcement. Without a usable size in the data, a
 * routine waits for the download and takes the size from the picture.
 */
#include "game/shell/announcements/UIOshiraseCaption.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Table.h"
#include "game/assets/DownloadImgManager.h"
#include "game/foundation/TimePeriod.h"
#include "game/masterdata/features/OshiraseData.h"
#include "game/masterdata/language/Caption.h"

void UIOshiraseCaption::Show(const OshiraseInformation& info) {
    // The leading colons are needed, as the label Caption hides the class here.
    const std::string format = ::Caption::Get("2_lobby_announcement_timeFormat");
    Caption->setText(info.GetCaption());
    TimeLabel->setText(TimePeriod::GetTimeFormat(format.empty() ? "{0:yyyy/M/d}" : format, info.GetDate()));
    Info->setText(info.GetInfo());

    Tex->object()->setActive(!info.imageURL.empty());
    if (info.imageURL.empty()) return;
    DownloadImgManager::GetInstance()->DownloadImg(info.imageURL, Tex);
    // Both sides have to be at least 1, so 600 by 0 goes to the routine.
    if (info.image_width >= 1 && info.image_height >= 1)
        Tex->setSize({info.image_width, info.image_height});
    else
        start(TakePictureSize());
}

engine::Routine<> UIOshiraseCaption::TakePictureSize() {
    while (DownloadImgManager::GetInstance()->IsDownloading(Tex)) co_await engine::nextFrame();
    Tex->sizeToPicture();
    // The table is laid out again because the picture's size has changed.
    if (engine::Table* table = object()->getBelow<engine::Table>()) table->layOut();
}
