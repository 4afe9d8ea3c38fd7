/*
 * Names a new preset by its id, counting from 1 in each group: if VIP ids start at 5, id 4 is
 * numbered 5 and id 5 is numbered 1.
 */
#include "game/net/apidata/Preset.h"

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"

Preset::Preset(int id) : id(id) {
    int firstOfVIP = ConfigIntData::GetConfig("preset_vipStartID");
    name = id < firstOfVIP
               ? engine::compose(Caption::Get("2_lobby_preset_defaultName"), id + 1)
               : engine::compose(Caption::Get("2_lobby_preset_defaultName_vip"), id - firstOfVIP + 1);
}
