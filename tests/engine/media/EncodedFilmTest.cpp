// Films as they really come: compressed, with pictures that build on each other, and with sound.
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include "engine/base/Files.h"
#include "engine/draw/RenderTexture.h"
#include "engine/media/VideoPlayer.h"
#include "engine/media/VideoStream.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {
namespace {

// One tick of a picture is 1/25 s and one of sound 1/44100 s. The film has 75 pictures, numbered 0
// to 74.
constexpr int PICTURES_A_SECOND = 25, SAMPLES_A_SECOND = 44100, SECONDS = 3;

// Writes a film that grows brighter with each picture and hums in its second second.
class FilmWriter {
  public:
    // Both encoders are opened before the header is written, because opening one adds its stream
    // and the header describes all streams. The pictures come first and so become stream 0, the
    // sound stream 1, which write() counts on.
    explicit FilmWriter(const std::filesystem::path& file) {
        av_log_set_level(AV_LOG_QUIET);
        avformat_alloc_output_context2(&format, nullptr, nullptr, file.c_str());
        pictures->width = pictures->height = frame->width = frame->height = 32;
        pictures->pix_fmt = AV_PIX_FMT_YUV420P;
        // With such pictures the encoder holds input back and hands packets out in another order
        // than they are shown, so seeking has real work to do.
        pictures->max_b_frames = 2;
        open(pictures, PICTURES_A_SECOND);
        sound->sample_rate = SAMPLES_A_SECOND;
        sound->sample_fmt = AV_SAMPLE_FMT_FLTP;
        av_channel_layout_default(&sound->ch_layout, 1);
        open(sound, SAMPLES_A_SECOND);

        avio_open(&format->pb, file.c_str(), AVIO_FLAG_WRITE);
        EXPECT_GE(avformat_write_header(format, nullptr), 0);
        writePictures();
        writeSound();
        av_write_trailer(format);
    }

    // The file is closed through format->pb, so this has to come before the format context is
    // freed.
    ~FilmWriter() {
        avio_closep(&format->pb);
        avformat_free_context(format);
        avcodec_free_context(&pictures);
        avcodec_free_context(&sound);
        av_frame_free(&frame);
        av_packet_free(&packet);
    }

  private:
    void open(AVCodecContext* encoder, int rate) {
        encoder->time_base = {1, rate};
        // Has to be set before the encoder opens: its setup data then goes into the stream's
        // parameters, copied below, instead of into the packets.
        encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        EXPECT_EQ(avcodec_open2(encoder, nullptr, nullptr), 0);
        avcodec_parameters_from_context(avformat_new_stream(format, nullptr)->codecpar, encoder);
    }

    void writePictures() {
        frame->format = pictures->pix_fmt;
        av_frame_get_buffer(frame, 0);
        for (frame->pts = 0; frame->pts < SECONDS * PICTURES_A_SECOND; ++frame->pts) {
            // The encoder may still hold the last picture's buffer. This gives the frame a buffer
            // of its own, so that filling it cannot change a picture that waits.
            av_frame_make_writable(frame);
            // Brightness runs from 16 to 16 + 2 * 74 = 164 and so never leaves a byte. The two
            // colour planes stay at 128, which is grey.
            std::fill_n(frame->data[0], frame->linesize[0] * frame->height, 16 + 2 * frame->pts);
            for (int plane : {1, 2})
                std::fill_n(frame->data[plane], frame->linesize[plane] * frame->height / 2, 128);
            write(pictures, frame);
        }
        write(pictures, nullptr);
        // Drops the picture buffer along with width, height and format, so that writeSound() can
        // set the same frame up for samples.
        av_frame_unref(frame);
    }

    void writeSound() {
        frame->format = sound->sample_fmt;
        frame->ch_layout = sound->ch_layout;
        frame->nb_samples = sound->frame_size;
        av_frame_get_buffer(frame, 0);
        for (frame->pts = 0; frame->pts < SECONDS * SAMPLES_A_SECOND; frame->pts += frame->nb_samples) {
            av_frame_make_writable(frame);
            // A whole piece is loud or silent, by the second in which it starts. With pieces of
            // 1024 samples the hum begins at sample 45056, about 1.02 s.
            const float loudness = frame->pts / SAMPLES_A_SECOND == 1 ? 0.3f : 0;
            for (int i = 0; i < frame->nb_samples; ++i)
                reinterpret_cast<float*>(frame->data[0])[i] = loudness * std::sin((frame->pts + i) * 0.06);
            write(sound, frame);
        }
        write(sound, nullptr);
    }

    // Without a piece it writes what the encoder still holds.
    void write(AVCodecContext* encoder, const AVFrame* piece) {
        avcodec_send_frame(encoder, piece);
        while (avcodec_receive_packet(encoder, packet) == 0) {
            // The comparison gives 0 for pictures and 1 for sound, the order in which the streams
            // were added.
            packet->stream_index = encoder == sound;
            if (encoder == pictures) packet->duration = 1;
            // The header may have changed a stream's time base, so it is read here and not
            // assumed. The duration must be set before, as it is converted too.
            av_packet_rescale_ts(packet, encoder->time_base,
                                 format->streams[packet->stream_index]->time_base);
            av_interleaved_write_frame(format, packet);
        }
    }

    AVFormatContext* format = nullptr;
    AVCodecContext* pictures = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_MPEG4));
    AVCodecContext* sound = avcodec_alloc_context3(avcodec_find_encoder(AV_CODEC_ID_AAC));
    AVFrame* frame = av_frame_alloc();
    AVPacket* packet = av_packet_alloc();
};

class EncodedFilmTest : public SceneTest {
  public:
    EncodedFilmTest() {
        const TemporaryFolder folder;
        // The writer is a temporary that is gone at the end of this statement, so the file is
        // complete and closed when the next line reads it.
        FilmWriter{folder.path / "film.mp4"};
        film = std::make_shared<VideoClip>(readBytes(folder.path / "film.mp4").value());
    }

    AssetPtr<VideoClip> film;
};

TEST_F(EncodedFilmTest, ShowsThePictureOfAnyMoment) {
    // The last piece of sound runs over the end: 130 pieces of 1024 samples last 3.019 s, hence
    // the tolerance.
    ASSERT_NEAR(film->length, SECONDS, 0.05);
    const auto stream = VideoStream::open(film->bytes, VideoStream::Kind::Pictures);
    // Goes forwards, leaps to the last picture and then walks backwards, where a picture needs
    // earlier ones decoded again.
    for (const int picture : {0, 1, 20, 73, 74, 36, 35, 34, 33, 12, 11, 0}) {
        // Half a picture is added to aim at the middle of its time: picture 20 is shown from 0.80
        // to 0.84 s and asked for at 0.82 s.
        EXPECT_TRUE(stream->moveTo((picture + 0.5) / PICTURES_A_SECOND)) << picture;
        // Brightness 16 to 235 is spread over 0 to 255, so each picture is 2 * 255 / 219 = 2.33
        // brighter than the one before. A tolerance of 1.2 tells neighbours apart.
        EXPECT_NEAR(stream->picture().at(16, 16).g, 2 * picture * 255 / 219.0, 1.2) << picture;
    }
}

TEST_F(EncodedFilmTest, ItsSoundFollowsPositionAndPause) {
    Loudspeaker loudspeaker(Loudspeaker::Kind::Memory);
    auto* player = createObject("film")->add<VideoPlayer>();
    player->setClip(film);
    // The step lets the player pass its present state on before anything is listened to.
    const auto isHeard = [&] {
        steps(1);
        loudspeaker.listen(0.1);  // what was stopped dies away
        return std::ranges::max(loudspeaker.listen(0.2).values) > 3000;
    };
    EXPECT_FALSE(isHeard());
    // The first second is silent. From 1.1 s on the film hums, with enough of that second left for
    // the checks that follow.
    player->setPosition(1.1);
    EXPECT_TRUE(isHeard());
    player->pause();
    EXPECT_FALSE(isHeard());
    player->play();
    EXPECT_TRUE(isHeard());
    player->object()->setActive(false);
    EXPECT_FALSE(isHeard());
}

}  // namespace
}  // namespace engine
