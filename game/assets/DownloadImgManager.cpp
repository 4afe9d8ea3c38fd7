/*
 * Fetches pictures by address and shows them in widgets. A request fills in the placeholders,
 * notes its address for the widget and starts a routine, which looks in memory, then on the disk,
 * then on the web. The table of latest addresses is what requests share: a routine may touch its
 * widget only while its own address still stands there. If a picture fails and its address depends
 * on the language, the request is started anew with a substitute language.
 */
#include "game/assets/DownloadImgManager.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Guard.h"
#include "engine/base/Http.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/ImageSize.h"
#include "engine/scene/Object.h"
#include "game/assets/IsWebAddress.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/foundation/ProjectConfig.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/LangEmptyRedirectData.h"
#include "game/masterdata/language/LangMaintainData.h"

using namespace engine;
namespace KeyWord = ProjectConfig::KeyWord;

namespace {

// 16 MiB, 16777216 bytes. Fetch stops waiting beyond this size and Decode refuses such data, from
// the web as well as from the disk.
constexpr size_t MOST_BYTES = 16 << 20;
constexpr int LONGEST_SIDE = 4096;  // what every phone can draw

Ref<DownloadImgManager> instance;

std::string FillPlaceholders(const std::string& url) {
    std::string filled = replaceAll(url, KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
    filled = replaceAll(filled, KeyWord::CDN, masterDataHooks.GetCDNDomain());
    return replaceAll(filled, KeyWord::EVENT_TYPE_NORMAL, ProjectConfig::isAdult ? "" : "_normal");
}

// Takes the address with its placeholders and fills in only the language; DownloadImg does the
// rest. As the language placeholder is then gone, a second failure does not lead to a third
// attempt.
std::string InSubstituteLanguage(const std::string& url) {
    return replaceAll(url, KeyWord::LANGUAGE,
                      LangEmptyRedirectData::GetLangEmptyRedirectTag(LangMaintainData::GetLangTag()));
}

// Names the files in the disk cache, so a change here makes the pictures already stored
// unfindable. The unsigned product wraps at 32 bits, and the signed result can be negative: "a"
// gives -468965076.
int32_t Fnv1a(std::string_view text) {
    uint32_t hash = 2166136261u;
    for (const unsigned char byte : text) hash = (hash ^ byte) * 16777619u;
    return static_cast<int32_t>(hash);
}

AssetPtr<Texture> Decode(std::string_view bytes) {
    auto image = bytes.size() <= MOST_BYTES ? readImageUpTo(bytes, LONGEST_SIDE) : std::nullopt;
    return image ? std::make_shared<Texture>(std::move(*image)) : nullptr;
}

// A file that is no picture would be found for ever, so it goes.
AssetPtr<Texture> FromDisk(const std::filesystem::path& file) {
    AssetPtr<Texture> texture;
    guarded([] { return std::string("picture cache"); },
            [&] {
                if (const auto bytes = readBytes(file)) texture = Decode(*bytes);
                // Also reached when there was no file, which remove() accepts without an error.
                if (!texture) std::filesystem::remove(file);
            });
    return texture;
}

Routine<AssetPtr<Texture>> Fetch(std::string url) {
    if (!IsWebAddress(url)) co_return nullptr;
    const auto file = DownloadImgManager::FileOf(url);
    if (auto texture = FromDisk(file)) co_return texture;

    const auto request = httpGet(url);
    while (!request->isDone() && request->bytes().size() <= MOST_BYTES) co_await nextFrame();
    // The wait above can end before the request is done, when too many bytes have come; the size
    // check in Decode then still holds. What gets stored are the bytes as received, so FromDisk
    // decodes them by the same rules.
    const auto texture = request->outcome() == HttpOutcome::Success ? Decode(request->bytes()) : nullptr;
    // A full disk must not cost the player the picture.
    if (texture)
        guarded([] { return std::string("picture cache"); }, [&] { writeFile(file, request->bytes()); });
    co_return texture;
}

}  // namespace

DownloadImgManager* DownloadImgManager::GetInstance() {
    if (!instance) {
        Object* object = createObject("DownloadImgManager");
        object->surviveLoads();
        instance = object->add<DownloadImgManager>();
    }
    return instance;
}

std::filesystem::path DownloadImgManager::GetBannerPath() {
    return device().dataFolder / "banner";
}

std::filesystem::path DownloadImgManager::FileOf(const std::string& finalUrl) {
    return GetBannerPath() / std::to_string(Fnv1a(finalUrl));
}

void DownloadImgManager::DownloadImg(const std::string& url, Picture* container, Widget* loadingSprite,
                                     bool needCache) {
    // Returns before the table is touched, so an earlier request for the widget goes on.
    if (url.empty() || !container) return;
    const Request request{url, FillPlaceholders(url), container, loadingSprite, needCache};
    // Overwrites the address of an earlier request for this widget, which thereby stops being
    // wanted. CancelDownload has the same effect by erasing the entry.
    DownloadImgTable[container] = request.finalUrl;
    container->object()->setActive(true);
    if (request.loadingSprite) request.loadingSprite->object()->setActive(true);
    CoRoutineHub::GetInstance()->start(Download(request));
}

Routine<> DownloadImgManager::Download(Request request) {
    const auto kept = banner.find(request.finalUrl);
    const AssetPtr<Texture> texture = kept != banner.end() ? kept->second : co_await Fetch(request.finalUrl);
    if (texture) {
        if (request.needCache) banner.emplace(request.finalUrl, texture);
        // The widget may get a new request during this frame, which is why Finish checks again
        // whether this one is wanted.
        co_await nextFrame();
        co_return Finish(request, texture);
    }
    logWarning("download failed: " + request.finalUrl);
    // The new request enters its own address and takes over the loading sprite, so this routine
    // ends without calling Finish.
    if (request.url.find(KeyWord::LANGUAGE) != std::string::npos && IsWanted(request))
        DownloadImg(InSubstituteLanguage(request.url), request.container, request.loadingSprite,
                    request.needCache);
    else
        Finish(request, nullptr);
}

// False once the widget is gone, the request was cancelled or a later one has put another address
// in its place.
bool DownloadImgManager::IsWanted(const Request& request) const {
    const auto latest = DownloadImgTable.find(request.container);
    return request.container && latest != DownloadImgTable.end() && latest->second == request.finalUrl;
}

void DownloadImgManager::Finish(const Request& request, const AssetPtr<Texture>& texture) {
    if (request.loadingSprite) request.loadingSprite->object()->setActive(false);
    const bool isWanted = IsWanted(request);
    // An entry that belongs to a later request must stay, or that one would no longer be wanted
    // when it finishes.
    if (isWanted || !request.container) DownloadImgTable.erase(request.container);
    if (!isWanted || !texture) return;
    request.container->setTexture(texture);
    // "a/b/c.png" gives "c.png". Without a slash, rfind returns npos, which plus 1 wraps to 0 and
    // keeps the whole address.
    request.container->object()->name = request.finalUrl.substr(request.finalUrl.rfind('/') + 1);
}
