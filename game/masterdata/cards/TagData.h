#pragma once

#include "game/masterdata/MasterTable.h"
#include "game/masterdata/language/LanguageDictionary.h"

enum class TagUsage { UserProfile = 1, Story = 2 };
ENUM_NAMES(TagUsage, UserProfile, Story)

// A label of cards, equipment, skills, stories or profiles. Those of stories double as content warnings.
class TagInformation {
  public:
    int id = 0;
    bool isVisible = false;
    std::vector<TagUsage> usage;
    LanguageDictionary name, info;

    std::string GetName() const;
    std::string GetInfo() const;
    double GetKillerRate() const;  // the damage factor behind the "×" of its description; -1 without one

    FIELDS(TagInformation, void, id, isVisible, usage, name, info)
};

class TagData : public MasterTable<TagData, TagInformation> {
  public:
    using Usage = TagUsage;

    static constexpr auto fileName = "Tag.json";
    static constexpr auto missingRow = "Missing Tag Information: {0}";

    static Rows<TagInformation> GetDataInfoByUsage(Usage usage, bool excludeInvisible);
    static Rows<TagInformation> GetDataInfosByID(const std::vector<int>& ids) { return rowsWithID(ids); }
    static Rows<TagInformation> GetVisibleDataInfos(const std::vector<int>& ids);
    static std::vector<int> GetTagIDByUsage(Usage usage);

    // The names of the visible ones in one text. The format is that of every name but the first.
    static std::string GetNameListByTagList(const std::vector<int>& ids, const std::string& tagFormat = "");
    static std::string GetNameListByTagList(const Rows<TagInformation>& tags,
                                            const std::string& tagFormat = "");

    // Which of a story's tags the player wants to be warned about.
    static bool ContainWarningTag(const std::vector<int>& tagList, std::vector<int>& containList);
};
