// The device remembers when each pop-up banner was last shown. Banners with the same picture share a record.
#pragma once

class BannerInfo;

namespace BannerRecords {

bool WasShownToday(const BannerInfo& banner);
void NoteShown(const BannerInfo& banner);

}  // namespace BannerRecords
