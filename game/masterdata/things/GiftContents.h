/*
 * Holds ten rewards as flat fields, with the slot number at the end of each name. GetGifts builds
 * these same names from its default prefix and ending and reads them one by one, so the names are
 * a contract between the two. The zero defaults make an untouched slot count as empty.
 */
#pragma once

#include "engine/base/Fields.h"

// Up to ten rewards in numbered slots, as rows and replies carry them. GetGifts turns them into a list.
class GiftContents {
  public:
    // A slot is filled only if both its id and its amount are at least 1. Empty slots may lie
    // between filled ones, since GetGifts skips them and goes on.
    int id_gift1 = 0, rare_gift1 = 0, limit_gift1 = 0, buildID_gift1 = 0, buildID_suffix_gift1 = 0,
        amount_gift1 = 0;
    int id_gift2 = 0, rare_gift2 = 0, limit_gift2 = 0, buildID_gift2 = 0, buildID_suffix_gift2 = 0,
        amount_gift2 = 0;
    int id_gift3 = 0, rare_gift3 = 0, limit_gift3 = 0, buildID_gift3 = 0, buildID_suffix_gift3 = 0,
        amount_gift3 = 0;
    int id_gift4 = 0, rare_gift4 = 0, limit_gift4 = 0, buildID_gift4 = 0, buildID_suffix_gift4 = 0,
        amount_gift4 = 0;
    int id_gift5 = 0, rare_gift5 = 0, limit_gift5 = 0, buildID_gift5 = 0, buildID_suffix_gift5 = 0,
        amount_gift5 = 0;
    int id_gift6 = 0, rare_gift6 = 0, limit_gift6 = 0, buildID_gift6 = 0, buildID_suffix_gift6 = 0,
        amount_gift6 = 0;
    int id_gift7 = 0, rare_gift7 = 0, limit_gift7 = 0, buildID_gift7 = 0, buildID_suffix_gift7 = 0,
        amount_gift7 = 0;
    int id_gift8 = 0, rare_gift8 = 0, limit_gift8 = 0, buildID_gift8 = 0, buildID_suffix_gift8 = 0,
        amount_gift8 = 0;
    int id_gift9 = 0, rare_gift9 = 0, limit_gift9 = 0, buildID_gift9 = 0, buildID_suffix_gift9 = 0,
        amount_gift9 = 0;
    // The last slot that GetGifts reads when no size is given; an eleventh would need a larger
    // size from the caller.
    int id_gift10 = 0, rare_gift10 = 0, limit_gift10 = 0, buildID_gift10 = 0, buildID_suffix_gift10 = 0,
        amount_gift10 = 0;
    // GetGift reads these as integers like the rest, and any value but 0 sets display_gift on the
    // reward.
    bool display_gift1 = false, display_gift2 = false, display_gift3 = false, display_gift4 = false,
         display_gift5 = false, display_gift6 = false, display_gift7 = false, display_gift8 = false,
         display_gift9 = false, display_gift10 = false;

    // Lists all seven fields of every slot. A new field belongs here as well as among the members.
    FIELDS(GiftContents, void, id_gift1, rare_gift1, limit_gift1, buildID_gift1, buildID_suffix_gift1,
           amount_gift1, display_gift1, id_gift2, rare_gift2, limit_gift2, buildID_gift2,
           buildID_suffix_gift2, amount_gift2, display_gift2, id_gift3, rare_gift3, limit_gift3,
           buildID_gift3, buildID_suffix_gift3, amount_gift3, display_gift3, id_gift4, rare_gift4,
           limit_gift4, buildID_gift4, buildID_suffix_gift4, amount_gift4, display_gift4, id_gift5,
           rare_gift5, limit_gift5, buildID_gift5, buildID_suffix_gift5, amount_gift5, display_gift5,
           id_gift6, rare_gift6, limit_gift6, buildID_gift6, buildID_suffix_gift6, amount_gift6,
           display_gift6, id_gift7, rare_gift7, limit_gift7, buildID_gift7, buildID_suffix_gift7,
           amount_gift7, display_gift7, id_gift8, rare_gift8, limit_gift8, buildID_gift8,
           buildID_suffix_gift8, amount_gift8, display_gift8, id_gift9, rare_gift9, limit_gift9,
           buildID_gift9, buildID_suffix_gift9, amount_gift9, display_gift9, id_gift10, rare_gift10,
           limit_gift10, buildID_gift10, buildID_suffix_gift10, amount_gift10, display_gift10)
};
