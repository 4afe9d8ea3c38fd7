/*
 * Covers settings read from JSON and the Device built on them. Values are looked up by dotted
 * paths, and a Device takes its data folder and screen from the Settings passed to it. Addresses
 * go out through a replaceable callback, which lets a test collect them instead of opening
 * anything.
 */
#include "engine/base/Device.h"

#include <gmock/gmock.h>

#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/engine/base/TemporaryFolder.h"

using namespace engine;
using testing::ElementsAre;

TEST(Settings, SecondFileIsLaidOverTheFirst) {
    const TemporaryFolder folder;
    const auto file = folder.path / "own.json";
    writeFile(
        file,
        R"({"device": {"model": "Ö-1", "platformNumber": 12}, "list": [1, "a"], "off": false, "none": null})");
    Settings settings = engine::settings();
    settings.load(file);
    EXPECT_EQ(settings.text("device.model"), "Ö-1");
    EXPECT_EQ(settings.integer("device.platformNumber"), 12);
    // The file doesn't name platformName, so this value must survive from the settings loaded
    // before. Objects are merged key by key, not replaced whole.
    EXPECT_EQ(settings.text("device.platformName"), "Android");
    EXPECT_EQ(settings.text("list"), R"([1,"a"])");
    // A stored false wins over the default, which counts only where a value is missing or, as with
    // the model below, doesn't fit the type.
    EXPECT_FALSE(settings.flag("off", true));
    EXPECT_EQ(settings.integer("device.model", 3), 3);
    EXPECT_EQ(settings.text("missing", "otherwise"), "otherwise");

    writeFile(file, "[1,,2]");
    EXPECT_THROW(settings.load(file), std::runtime_error);
    // A path below a regular file can't exist, so this load fails on reading rather than on
    // parsing.
    EXPECT_THROW(settings.load(file / "missing"), std::runtime_error);
}

TEST(Device, UniqueIdIsMadeOnce) {
    const TemporaryFolder folder;
    Settings settings;
    settings.set("device.dataFolder", (folder.path / "new").string());
    const std::string id = Device(settings).uniqueId();
    EXPECT_EQ(id.size(), 32u);
    // A second Device knows nothing of the first, so the id must come from the file in the data
    // folder.
    EXPECT_EQ(Device(settings).uniqueId(), id);
    // The damaged ids have 31 characters, 33 characters, and 32 bytes with one that is not ASCII.
    // Each time an id of full length must come back and then stay the same.
    for (const std::string& damaged : {id.substr(1), id + "\n", "\xFF" + id.substr(1)}) {
        writeFile(folder.path / "new/device-id", damaged);
        const std::string made = Device(settings).uniqueId();
        EXPECT_EQ(made.size(), 32u);
        EXPECT_EQ(Device(settings).uniqueId(), made);
    }
    std::filesystem::remove_all(folder.path / "new");
    // Without its file the id isn't found again, so it can't be derived from the device's
    // settings.
    EXPECT_NE(Device(settings).uniqueId(), id);
}

TEST(Device, SafeAreaIsTheScreenUnlessSet) {
    Settings settings;
    settings.set("device.screenWidth", "1080");
    settings.set("device.screenHeight", "2400");
    EXPECT_EQ(Device(settings).safeArea(), (ScreenArea{0, 0, 1080, 2400}));
    // The four numbers stand in the order of ScreenArea's members.
    settings.set("device.safeArea", "0 60 1080 2240");
    EXPECT_EQ(Device(settings).safeArea(), (ScreenArea{0, 60, 1080, 2240}));
}

TEST(Device, OpensOnlyPagesAndTheStore) {
    const LogRecorder log;
    Device device;
    std::vector<std::string> opened;
    // Stands in for the system's own opener and notes what gets through.
    device.services.openAddress = [&](const std::string& address) { opened.push_back(address); };
    // Only web and store addresses pass, whatever the case of their scheme. They arrive unchanged,
    // including the semicolon.
    for (const char* address : {"https://a.example/?q=1;rm", "HTTP://b", "market://details?id=x",
                                "file:///etc/passwd", "javascript:x", "-h", "", "/bin/sh"})
        device.openAddress(address);
    EXPECT_THAT(opened, ElementsAre("https://a.example/?q=1;rm", "HTTP://b", "market://details?id=x"));
}

TEST(Device, ClipboardWorksWithoutAWindow) {
    Device device;
    device.setClipboard("A1B2");
    EXPECT_EQ(device.clipboard(), "A1B2");
}
